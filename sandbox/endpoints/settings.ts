/*
 * Holds each account's settings and the endpoints that change them. The documents with revisions
 * are saved by compare-and-set: the body is checked, the replacement passes its document's rule,
 * the stored value and revision must match what the client started from, and only then is the
 * value stored and its revision raised. Two of them have consequences: a changed brief can
 * withdraw grants in the contact groups, and a number taken off the block list gets its texts
 * marked read. The other settings carry no revision, so the last write wins.
 */
import { z } from 'zod';
import { sameData } from '@/domain/base/sameData';
import {
  acceptAssistantModelPolicy,
  defaultAssistantModelPolicy,
} from '@/domain/calls/assistant/assistantModels';
import {
  AssistantPersona,
  defaultAssistantPersona,
} from '@/domain/calls/assistant/assistantPersona';
import {
  CallRecordingSettings,
  newAccountCallRecordingSettings,
  normalizeCallRecordingSettings,
  RecordingDisclosure,
} from '@/domain/calls/callRecordingSettings';
import {
  CallRoutingSettings,
  defaultCallRoutingSettings,
} from '@/domain/calls/callRoutingSettings';
import {
  acceptOwnerAvailability,
  defaultOwnerAvailability,
} from '@/domain/calls/ownerAvailability';
import {
  acceptCallerBlockList,
  type CallerBlockList,
  defaultCallerBlockList,
} from '@/domain/contacts/callerBlockList';
import { defaultContactGroups } from '@/domain/contacts/contactGroups';
import { acceptContactGroups, keepBriefGrants } from '@/domain/contacts/contactGroupsDocument';
import { markUnblockedTextsRead } from '@/domain/messaging/conversationRead';
import type { SettingDocuments as Documents } from '@/domain/sync';
import { accept } from '../accept';
import { type Account, perAccount } from '../account';
import { type Endpoint, post } from '../endpoint';
import { phoneOf } from '../phone';
import { requireRevision } from './settingRevision';
import { conversationReadsOf } from './texting';

/** An account's settings, under the names that the workspace carries them by. */
export type Settings = Documents & {
  settingRevisions: Record<keyof Documents, number>;
  assistantPersona: AssistantPersona;
  routingSettings: CallRoutingSettings;
  doNotDisturb: boolean;
  recordingDisclosure: RecordingDisclosure | null;
};

/**
 * The default documents are the same objects for each account, so a change has to replace a
 * document, as `store` does. Editing one in place would reach the other accounts that still have
 * the default.
 */
export const settingsOf = perAccount((): Settings => ({
  ownerAvailability: defaultOwnerAvailability,
  callRecording: newAccountCallRecordingSettings,
  assistantModelPolicy: defaultAssistantModelPolicy,
  contactGroups: defaultContactGroups,
  callerBlockList: defaultCallerBlockList,
  settingRevisions: {
    ownerAvailability: 0,
    callRecording: 0,
    assistantModelPolicy: 0,
    contactGroups: 0,
    callerBlockList: 0,
  },
  assistantPersona: defaultAssistantPersona,
  routingSettings: defaultCallRoutingSettings,
  doNotDisturb: false,
  recordingDisclosure: null,
}));

const invalid = 'Check this setting and try again.';

export const settingsEndpoints: Endpoint[] = [
  documentEndpoint(
    'owner-availability',
    'ownerAvailability',
    acceptOwnerAvailability,
    withdrawBriefGrants,
  ),
  documentEndpoint('call-recording', 'callRecording', (value) =>
    normalizeCallRecordingSettings(accept(CallRecordingSettings, value, invalid)),
  ),
  documentEndpoint('assistant-models', 'assistantModelPolicy', acceptAssistantModelPolicy),
  documentEndpoint('contact-groups', 'contactGroups', acceptContactGroups),
  documentEndpoint(
    'caller-block-list',
    'callerBlockList',
    acceptCallerBlockList,
    readUnblockedTexts,
  ),

  post('/v1/settings/assistant-persona', ({ account, body }) => {
    settingsOf(account).assistantPersona = accept(AssistantPersona, body, invalid);
  }),
  post('/v1/settings/call-routing', ({ account, body }) => {
    settingsOf(account).routingSettings = accept(CallRoutingSettings, body, invalid);
  }),
  post('/v1/settings/do-not-disturb', ({ account, body }) => {
    const { enabled } = accept(z.object({ enabled: z.boolean() }), body, invalid);
    settingsOf(account).doNotDisturb = enabled;
  }),
  post('/v1/settings/recording-disclosure', ({ account, body }) => {
    const { noticeVersion } = accept(
      RecordingDisclosure.pick({ noticeVersion: true }),
      body,
      invalid,
    );
    settingsOf(account).recordingDisclosure = { noticeVersion, acknowledgedAt: Date.now() };
  }),
];

const SaveRequest = z.object({
  expectedRevision: z.int().min(0),
  expected: z.unknown(),
  replacement: z.unknown(),
});

/** `afterwards` sees to what follows from a change, and may add to the answer. */
function documentEndpoint<Key extends keyof Documents>(
  path: string,
  key: Key,
  acceptDocument: (value: unknown) => Documents[Key],
  afterwards?: (account: Account, before: Documents[Key]) => object | void,
): Endpoint {
  return post(`/v1/settings/${path}/compare-and-set`, ({ account, body }) => {
    const settings: Settings = settingsOf(account);
    const { expectedRevision, expected, replacement } = accept(SaveRequest, body, invalid);
    // Checked before the revision: a replacement that breaks its rule is refused as such even when
    // the client is also out of date.
    const value = acceptDocument(replacement);
    // Kept for `afterwards`, which runs when the settings already hold the new value.
    const before: Documents[Key] = settings[key];
    // Other data turns the claimed revision into undefined, which equals no number. So with
    // revision 1 stored and 1 expected, an `expected` of `{}` is still answered with 409.
    const startedFrom = sameData(before, expected) ? expectedRevision : undefined;
    requireRevision(startedFrom, settings.settingRevisions[key]);
    store(settings, key, value);
    // The revision is read after `store`, so the first save answers 1. An `afterwards` that
    // returns nothing adds nothing, since spreading undefined is allowed.
    return { value, revision: settings.settingRevisions[key], ...afterwards?.(account, before) };
  });
}

function store<Key extends keyof Documents>(
  settings: Settings,
  key: Key,
  value: Documents[Key],
): void {
  const settingRevisions = {
    ...settings.settingRevisions,
    [key]: settings.settingRevisions[key] + 1,
  };
  Object.assign(settings, { [key]: value, settingRevisions });
}

/** A brief item that is gone can be told to nobody. */
function withdrawBriefGrants(account: Account): void {
  // By now the new availability is stored, so the keys below are those that remain.
  const settings = settingsOf(account);
  const keys = settings.ownerAvailability.briefItems.map((item) => item.key);
  const groups = keepBriefGrants(settings.contactGroups, keys);
  // Compared by identity: a new object is stored and counts as a revision, so a client with the
  // old groups gets a conflict; the same object leaves the revision alone.
  if (groups !== settings.contactGroups) store(settings, 'contactGroups', groups);
}

/** What came from numbers while they were blocked is not news once they no longer are. */
function readUnblockedTexts(account: Account, before: CallerBlockList): object {
  const reads = conversationReadsOf(account);
  const { numbers } = settingsOf(account).callerBlockList;
  // Numbers on the old list that the new one lacks: going from A and B to B and C leaves only A.
  const unblocked = { numbers: before.numbers.filter((number) => !numbers.includes(number)) };
  const texts = [...phoneOf(account).messages.values()];
  const restored = markUnblockedTextsRead(texts, unblocked, (key) => reads.get(key));
  // Saved as well as returned, so that later reads of the account's markers agree with the answer.
  for (const { key, read } of restored) reads.set(key, read);
  return { restoredReads: restored.map(({ read }) => read) };
}

export const recordingNoticeSwitch = post('/recording-notice/withdraw', ({ account }) => {
  settingsOf(account).recordingDisclosure = null;
});
