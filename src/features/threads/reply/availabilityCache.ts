/*
 * Keeps the service's answers on whether a recipient can be texted, so that several views of a
 * conversation don't ask again within 30 s. An entry belongs to a check function and a pair of
 * line and number, and serves only while its revision matches. `consentRevision` derives that
 * revision from the messages, so a STOP or START makes the kept answer useless at once.
 */
import type { MessageRecord, SmsReplyAvailability } from '@/domain';
import { perObject } from '@/presentation';

const KEPT_MS = 30_000;
const MOST_ENTRIES = 100;

export type AvailabilityCheck = (to: string, lineId: string) => Promise<SmsReplyAvailability>;

export type Pair = { lineId: string; to: string };

export type AvailabilityOutcome = { result?: SmsReplyAvailability; error?: string };

/**
 * `outcome` is the promise itself, so whoever asks while a check is under way joins it. A failed
 * check is kept just as long, as `ask` turns it into an outcome.
 */
type Entry = { revision: string; expiresAt: number; outcome: Promise<AvailabilityOutcome> };

const entriesOf = perObject((_: AvailabilityCheck) => new Map<string, Entry>());

const pairKey = ({ lineId, to }: Pair) => JSON.stringify([lineId, to]);

const textsOf = (messages: readonly MessageRecord[], { lineId, to }: Pair) =>
  messages.filter((one) => one.incoming && one.from === to && one.lineId === lineId);

/** Their last STOP or START. */
function lastConsent(theirs: readonly MessageRecord[]): MessageRecord | undefined {
  let consent: MessageRecord | undefined;
  for (const text of theirs) {
    const decides = text.smsConsentEvent === 'stop' || text.smsConsentEvent === 'start';
    // Order in the list doesn't matter, only `createdAt`. Of two with the same time the earlier in
    // the list stays.
    if (decides && text.createdAt > (consent?.createdAt ?? -Infinity)) consent = text;
  }
  return consent;
}

export const hasOptedOut = (messages: readonly MessageRecord[], pair: Pair): boolean =>
  lastConsent(textsOf(messages, pair))?.smsConsentEvent === 'stop';

/** Changes with a STOP, a START or the recipient's first text after it, and with no other text. */
export function consentRevision(messages: readonly MessageRecord[], pair: Pair): string {
  const theirs = textsOf(messages, pair);
  const consent = lastConsent(theirs);
  let initiation: MessageRecord | undefined;
  for (const text of theirs) {
    const initiates = text.recipientInitiated || text.smsConsentEvent === 'initiation';
    if (!initiates || text.createdAt <= (consent?.createdAt ?? -1)) continue;
    // Keeps the earliest, so later texts leave the revision alone. With texts at 1 and 2 it names
    // the first; a STOP at 3 then rules out both, and only the STOP is named.
    if (text.createdAt < (initiation?.createdAt ?? Infinity)) initiation = text;
  }
  return JSON.stringify([consent?.id, initiation?.id]);
}

/** Asks the service, unless it was asked the same a moment ago. Never fails. */
export function readAvailability(check: AvailabilityCheck, pair: Pair, revision: string) {
  const entries = entriesOf(check);
  const now = Date.now();
  const known = entries.get(pairKey(pair));
  if (known?.revision === revision && known.expiresAt > now) return known.outcome;

  // Entries that have run out go first. If 100 are still left, the one at the front of the map
  // goes, as a `Map` lists its keys in the order they were put in.
  for (const [key, { expiresAt }] of entries) if (expiresAt <= now) entries.delete(key);
  const [oldest] = entries.keys();
  if (oldest && entries.size >= MOST_ENTRIES) entries.delete(oldest);
  const outcome = ask(check, pair);
  entries.set(pairKey(pair), { revision, expiresAt: now + KEPT_MS, outcome });
  return outcome;
}

/**
 * Makes the next read ask again even within the 30 s. A check already under way is not stopped.
 */
export function forgetAvailability(check: AvailabilityCheck, pair: Pair): void {
  entriesOf(check).delete(pairKey(pair));
}

async function ask(check: AvailabilityCheck, { to, lineId }: Pair): Promise<AvailabilityOutcome> {
  try {
    return { result: await check(to, lineId) };
  } catch {
    return { error: 'Couldn’t check texting availability. You can still try sending.' };
  }
}
