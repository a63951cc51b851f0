/*
 * Builds what the app shows of an account, either whole in one answer or as a small head with five
 * sources of records for sync. Both ways send calls through shownCall and contacts through
 * contactReplica, so a record looks the same in either. The two switches fill stores kept by
 * account, which the head reads each time it is built.
 */
import { z } from 'zod';
import { dayMs } from '@/domain/base/days';
import type { LiveCallRecord } from '@/domain/calls/callRecord';
import { publicCallRecord } from '@/domain/calls/transcript/publicCallRecord';
import type { SyncKind, SyncValue, WorkspaceHead } from '@/domain/sync';
import { accept } from '../accept';
import { type Account, perAccount } from '../account';
import { get, post } from '../endpoint';
import { overlaid } from '../overlaid';
import { phoneOf } from '../phone';
import type { Records } from '../records';
import { assistantModelsOf } from './assistantModels';
import { callFollowUpsOf } from './callFollowUps';
import { contactLanguagesOf } from './contacts/contactLanguages';
import { contactReplica } from './contacts/savedContacts';
import { screeningListsOf } from './contacts/screening';
import { meetingBotsOf, meetingCalendarOf } from './meetings';
import { numbersOf } from './numbers/workspaceNumbers';
import { senderTermsOf } from './senderTerms';
import { settingsOf } from './settings';
import { conversationReadsOf } from './texting';

const noticeOf = perAccount((): { serviceIssue?: string } => ({}));
const newerOf = perAccount((): { fields: object } => ({ fields: {} }));

/** Everything the app shows of an account, in one answer. */
export function workspaceOf(account: Account) {
  const { calls, messages, contacts } = phoneOf(account);
  return {
    ...workspaceHeadOf(account),
    calls: [...calls.values()].map((call) => shownCall(call, account)),
    messages: [...messages.values()],
    contacts: [...contacts.values()].map(contactReplica),
    callFollowUps: [...callFollowUpsOf(account).values()],
    conversationReads: [...conversationReadsOf(account).values()],
  };
}

/** The workspace without its five lists of records. Open streams ask often: keep it small. */
export function workspaceHeadOf(account: Account) {
  // Later spreads win where two parts share a key, so their order matters. `satisfies` checks the
  // head against WorkspaceHead but keeps its narrower type for callers.
  const head = {
    mode: 'live',
    ownerAccountId: account.id,
    ...numbersOf(account),
    meetingBots: [...meetingBotsOf(account).values()],
    meetingCalendarUpdatedAt: meetingCalendarOf(account).updatedAt,
    senderTerms: senderTermsOf(account),
    screeningDevices: [...screeningListsOf(account).keys()],
    contactLanguagePreferences: [...contactLanguagesOf(account).values()],
    ...settingsOf(account),
    ...assistantModelsOf(account),
    ...noticeOf(account),
  } satisfies WorkspaceHead;
  // The fields set by /newer may have names that the head's type doesn't know, hence the cast back
  // to the type of head.
  return overlaid(head, newerOf(account).fields) as typeof head;
}

/** The five lists, as sync carries them record by record. */
export function recordSourcesOf(account: Account) {
  const { calls, messages, contacts } = phoneOf(account);
  return [
    source('contact', contacts, contactReplica),
    source('conversation-read', conversationReadsOf(account), (read) => read),
    source('call', calls, (call) => shownCall(call, account)),
    source('message', messages, (message) => message),
    source('call-follow-up', callFollowUpsOf(account), (followUp) => followUp),
  ];
}

export const workspaceEndpoints = [get('/v1/workspace', ({ account }) => workspaceOf(account))];

export const workspaceSwitches = [
  post('/service-issue', ({ account, body }) => {
    const { text } = accept(z.object({ text: z.string().nullish() }), body, 'Give a text.');
    // An empty or absent text becomes undefined, which takes an earlier notice away.
    noticeOf(account).serviceIssue = text || undefined;
  }),
  post('/newer', ({ account, body }) => {
    // The fields are replaced as a whole and not merged: after { a: 1 } and then { b: 2 }, only b
    // is left.
    newerOf(account).fields = accept(
      z.object({ fields: z.looseObject({}) }),
      body,
      'Give fields.',
    ).fields;
  }),
];

/**
 * Ties a kind to its live records and to the form in which they are shown. The record is looked up
 * when `shown` is called, so it gives the value of that moment, and undefined for an id that has
 * no record.
 */
function source<Value>(kind: SyncKind, records: Records<Value>, show: (value: Value) => SyncValue) {
  const shown = (id: string) => {
    const value = records.get(id);
    return value === undefined ? undefined : show(value);
  };
  return { kind, records, shown };
}

/**
 * Counted from the call's creation, and only a default: publicCallRecord is spread after it, so an
 * expiry given there wins.
 */
const transcriptDays = 30;

/** Naming the speakers of years of transcripts takes a while, so it is done once for each record. */
const shownCalls = new WeakMap<LiveCallRecord, LiveCallRecord>();

/**
 * The result is remembered by the identity of the record, not by its id. Whoever changes a call
 * must therefore store a new object: one changed in place would go on being shown in its earlier
 * form. The weak map lets go of the result once the replaced record is no longer used.
 */
function shownCall(call: LiveCallRecord, account: Account): LiveCallRecord {
  const shown = shownCalls.get(call) ?? {
    transcriptExpiresAt: call.createdAt + transcriptDays * dayMs,
    ...publicCallRecord(call, account.name),
  };
  shownCalls.set(call, shown);
  return shown;
}
