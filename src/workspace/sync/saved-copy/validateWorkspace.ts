import { z } from 'zod';
import {
  AssistantModelPolicy,
  AssistantPersona,
  CallerBlockList,
  CallRecordingSettings,
  CallRoutingSettings,
  ContactGroups,
  isE164Number,
  isPlainObject,
  numberOrderIsOver,
  OwnerAvailability,
  PortOrder,
  RedirectedNumber,
  validNumberDiscoveryDraft,
  type WorkspaceHead,
} from '@/domain';

const text = z.string();
const flag = z.boolean();
const namedLine = { id: text, number: text, label: text };

/**
 * Not saved: revisions, as a change must start from what the service has said this run, what is soon
 * untrue, and what only a shared account has. Read markers are kept as records.
 */
type UnsavedField =
  | 'settingRevisions'
  | 'mode'
  | 'models'
  | 'assistantModelCatalog'
  | 'recordingDisclosure'
  | 'senderTerms'
  | 'meetingBots'
  | 'meetingCalendarUpdatedAt'
  | 'conversationReads'
  | 'workspaceId'
  | 'membershipId'
  | 'threadClaims'
  | 'ringInvitations';

const savedFields = {
  ownerAccountId: text,
  serviceIssue: text,
  numberAcquisitions: z.array(
    z.object({
      id: text,
      number: text.refine(isE164Number),
      status: text.refine((status) => !numberOrderIsOver(status)),
      error: text.optional(),
      label: text.optional(),
    }),
  ),
  portOrders: z.array(PortOrder),
  numberDiscoveryDraft: z.custom(validNumberDiscoveryDraft),
  historicalLines: z.array(z.object({ ...namedLine, country: text.optional() })),
  screeningDevices: z.array(text),
  doNotDisturb: flag,
  callRecording: CallRecordingSettings,
  contactGroups: ContactGroups,
  callerBlockList: CallerBlockList,
  ownerAvailability: OwnerAvailability,
  routingSettings: CallRoutingSettings,
  assistantPersona: AssistantPersona,
  assistantModelPolicy: AssistantModelPolicy,
  contactLanguagePreferences: z.array(
    z.object({
      contactId: text,
      vizezNumber: text,
      assistantLanguage: text,
      deviceId: text.optional(),
      sharedNumber: flag.optional(),
    }),
  ),
} satisfies Record<Exclude<keyof WorkspaceHead, UnsavedField | 'lines'>, z.ZodType>;

/** What of a head is saved, beside its lines. */
export const savedFieldNames = Object.keys(savedFields) as (keyof typeof savedFields)[];

const SavedHead = z
  .object(savedFields)
  .partial()
  .extend({
    lines: z.array(
      z.object({
        ...namedLine,
        country: text,
        voice: flag,
        sms: flag,
        inbound: flag,
        redirectedNumbers: z.array(RedirectedNumber).optional(),
      }),
    ),
  });

/** By the schema as it stands: making a parser of it takes longer than the few readings of a run. */
const readHead = (value: unknown) => SavedHead.safeParse(value, { jitless: true });

/** Whether the head that the device saved can be shown. Records are checked one by one. */
export function validateWorkspace(value: unknown): boolean {
  return readHead(value).success;
}

/** The fields that can be read back: one that can't would make the whole copy unreadable. */
export function readableFields<Head extends object>(head: Head): Head {
  const { error } = readHead(head);
  const odd = new Set(error?.issues.map(({ path }) => path[0]));
  return Object.fromEntries(Object.entries(head).filter(([name]) => !odd.has(name))) as Head;
}

// Contacts come by the thousand while the first screen waits, so they are checked without schemas.

const isText = (value: unknown) => typeof value === 'string';

function isListOfTexts(value: unknown): boolean {
  return Array.isArray(value) && value.every(isText);
}

function hasTexts(value: unknown, names: readonly string[]): value is Record<string, unknown> {
  return isPlainObject(value) && names.every((name) => isText(value[name]));
}

export function validateContact(value: unknown): boolean {
  return hasTexts(value, ['id', 'name', 'detail', 'source']);
}

export function validateSourceContact(value: unknown): boolean {
  return (
    hasTexts(value, ['id', 'ownerId', 'displayName']) &&
    isListOfTexts(value.phones) &&
    isListOfTexts(value.emails) &&
    Array.isArray(value.sources)
  );
}
