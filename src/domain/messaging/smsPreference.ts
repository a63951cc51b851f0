import { z } from 'zod';

import { decode } from '../base/record';
import { smsKeyword } from './smsKeyword';
import { smsOptedOutGuidance, smsPolicyUnavailable, smsRefusal } from './smsPolicyError';

// Wider than the numbers elsewhere: whoever texts STOP is heard, short numbers included.
const TextingNumber = z.string().regex(/^\+[1-9]\d{1,14}$/);
const Time = z.int().min(0);

/** Whether a recipient lets a line text them, as their latest STOP or START says. */
export const SmsPreference = z.object({
  profileId: z.string().min(1),
  recipient: TextingNumber,
  receivingNumber: TextingNumber,
  eventId: z.string(),
  occurredAt: Time,
  blocked: z.boolean(),
});
export type SmsPreference = z.infer<typeof SmsPreference>;

/** An incoming text as the provider reports it. */
export interface InboundSmsEvent {
  text: string;
  autoresponseType?: string;
  /** The messaging profile the event names, and the one the service is set up with. */
  profileId?: string;
  configuredProfileId?: string;
  occurredAt?: number;
  receivedAt: number;
  recipient: string;
  receivingNumber: string;
  eventId: string;
}

/**
 * The preference in an incoming STOP or START. An opt-out also counts when the provider leaves out
 * the time or the profile; an opt-in needs both from the provider.
 */
export function inboundSmsPreference(event: InboundSmsEvent): SmsPreference | undefined {
  const keyword = smsKeyword(event.text, event.autoresponseType);
  if (keyword !== 'stop' && keyword !== 'start') return undefined;
  const blocked = keyword === 'stop';
  const fallback = blocked
    ? { profileId: event.configuredProfileId?.trim(), occurredAt: event.receivedAt }
    : undefined;
  return decode(SmsPreference, {
    profileId: event.profileId?.trim() || fallback?.profileId,
    recipient: event.recipient,
    receivingNumber: event.receivingNumber,
    eventId: event.eventId,
    occurredAt: decode(Time, event.occurredAt) ?? fallback?.occurredAt,
    blocked,
  });
}

/** Whether a preference replaces the stored one. At the same instant the opt-out wins. */
export function newerSmsPreference(
  current: SmsPreference | undefined,
  candidate: SmsPreference,
): boolean {
  if (!current) return true;
  if (candidate.eventId === current.eventId) return false;
  return (
    candidate.occurredAt > current.occurredAt ||
    (candidate.occurredAt === current.occurredAt && candidate.blocked)
  );
}

export interface SmsPreferenceStore {
  smsPreference(
    lineNumber: string,
    recipient: string,
  ): Promise<Pick<SmsPreference, 'blocked'> | undefined>;
}

/** Refuses a text to someone who opted out, and every text while that can't be told. */
export async function authorizeSmsRecipient(
  store: SmsPreferenceStore,
  lineNumber: string,
  recipient: string,
): Promise<void> {
  let preference;
  try {
    preference = await store.smsPreference(lineNumber, recipient);
  } catch {
    throw smsPolicyUnavailable();
  }
  assertSmsRecipientAllowed(preference?.blocked === true);
}

/** For showing only: when the store can't be read, nobody counts as opted out. */
export async function smsSenderOptedOut(
  store: SmsPreferenceStore,
  lineNumber: string | undefined,
  recipient: string,
): Promise<boolean> {
  if (!lineNumber) return false;
  try {
    return (await store.smsPreference(lineNumber, recipient))?.blocked === true;
  } catch {
    return false;
  }
}

export function assertSmsRecipientAllowed(optedOut: boolean): void {
  if (optedOut) throw smsRefusal('SMS_OPTED_OUT', smsOptedOutGuidance);
}
