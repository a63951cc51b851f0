/*
 * Decides whether a workspace saved on the device is sound enough to be shown. The head, meaning
 * the settings and lines, goes through a zod schema, while the lists of records are checked with
 * plain type tests put together from small functions. The answer covers the copy as a whole: a
 * single bad field or record refuses all of it. The two contact checks are also exported for use
 * on single contacts.
 */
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
  OwnerAvailability,
  PortOrder,
  RedirectedNumber,
  validNumberDiscoveryDraft,
} from '@/domain';

/**
 * An order with any other status fails the schema, and with it the whole copy, so orders must be
 * filtered by this list before they are saved.
 */
export const openOrderStatuses = ['dispatching', 'pending', 'failed', 'uncertain'];

const text = z.string();
const flag = z.boolean();
const namedLine = { id: text, number: text, label: text };

/**
 * partial() comes before extend(), so every setting may be absent while lines stays required. Keys
 * that the schema doesn't name, such as calls, raise no issue here and are checked separately
 * below.
 */
const SavedHead = z
  .object({
    ownerAccountId: text,
    numberAcquisitions: z.array(
      z.object({
        id: text,
        number: text.refine(isE164Number),
        status: z.enum(openOrderStatuses),
        error: text.optional(),
        label: text.optional(),
      }),
    ),
    portOrders: z.array(PortOrder),
    numberDiscoveryDraft: z.custom(validNumberDiscoveryDraft),
    historicalLines: z.array(z.object(namedLine)),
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
  })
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

/** Whether what the device saved can be shown. */
export function validateWorkspace(value: unknown): boolean {
  // Each step runs only if the one before passed, so value is known to be an object when its lists
  // are read. Calls, messages and contacts must be there; read markers and follow-ups may be
  // missing or null and then count as empty.
  return (
    isPlainObject(value) &&
    SavedHead.safeParse(value).success &&
    isListOf(value.calls, isCall) &&
    isListOf(value.messages, isMessage) &&
    isListOf(value.contacts, validateContact) &&
    isListOf(value.conversationReads ?? [], isReadMarker) &&
    isListOf(value.callFollowUps ?? [], isFollowUp)
  );
}

// Records come by the thousand while the first screen waits, so they are checked without schemas.

function isListOf(value: unknown, accepts: (item: unknown) => boolean): boolean {
  // An empty list passes, and the first item refused ends the check.
  return Array.isArray(value) && value.every(accepts);
}

const isText = (value: unknown) => typeof value === 'string';

/**
 * Returns a check for one type, so a record with fields of several types combines several of them.
 * A missing or null field fails, as its typeof is 'undefined' or 'object'.
 */
function hasFields(type: 'string' | 'number' | 'boolean', names: readonly string[]) {
  return (record: Readonly<Record<string, unknown>>) => {
    for (const name of names) if (typeof record[name] !== type) return false;
    return true;
  };
}

/**
 * The object test runs first, so the checks can read fields without guarding against null or a
 * list.
 */
function recordWith(...checks: ((record: Readonly<Record<string, unknown>>) => boolean)[]) {
  return (value: unknown) => isPlainObject(value) && checks.every((check) => check(value));
}

const isCall = recordWith(
  hasFields('string', ['id', 'lineId', 'destination', 'name', 'direction', 'mode', 'status']),
  hasFields('string', ['summary', 'transcript']),
  hasFields('number', ['createdAt', 'durationSeconds', 'maxDurationSeconds']),
  hasFields('boolean', ['capture']),
);

const isMessage = recordWith(
  hasFields('string', ['id', 'lineId', 'to', 'from', 'text', 'status']),
  hasFields('number', ['createdAt']),
  hasFields('boolean', ['incoming']),
);

/**
 * through may be 0 but not -1 or 1.5. The list of ids may be empty, but no id in it may be an
 * empty string.
 */
const isReadMarker = recordWith(
  hasFields('string', ['lineId']),
  ({ peer }) => isText(peer) && isE164Number(peer),
  ({ through }) => Number.isSafeInteger(through) && Number(through) >= 0,
  ({ idsAtThrough }) => isListOf(idsAtThrough, (id) => isText(id) && id !== ''),
);

/**
 * A follow-up is either pending or done; any other status refuses the copy.
 */
const isFollowUp = recordWith(
  hasFields('string', ['callId', 'lineId', 'peer', 'text']),
  hasFields('number', ['createdAt', 'updatedAt']),
  ({ status, revision }) =>
    (status === 'pending' || status === 'done') && Number.isSafeInteger(revision),
);

export const validateContact = recordWith(hasFields('string', ['id', 'name', 'detail', 'source']));

/**
 * Phones and emails are checked down to each entry, sources only for being a list.
 */
export const validateSourceContact = recordWith(
  hasFields('string', ['id', 'ownerId', 'displayName']),
  ({ phones, emails, sources }) =>
    isListOf(phones, isText) && isListOf(emails, isText) && Array.isArray(sources),
);
