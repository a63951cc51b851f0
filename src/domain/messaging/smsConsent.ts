import { z } from 'zod';

import type { MessageRecord } from './messageRecord';
import { smsKeyword } from './smsKeyword';

/** What an incoming text says about being texted back. */
export type SmsConsentEvent = 'stop' | 'start' | 'initiation' | 'ignored';

const codeForm =
  '(?:\\d{4,8}|\\d{3}[- ]\\d{3}|(?=[a-z\\d]{6,8}\\b)(?=[a-z\\d]*[a-z])(?=[a-z\\d]*\\d)[a-z\\d]{6,8})';
const codeWord = '\\b(?:code|pin|passcode|password|verification)\\b';

/** Texts that carry a one-time code: a machine wrote them, so nobody started a conversation. */
const oneTimeCodes = [
  `${codeWord}.{0,40}\\b${codeForm}\\b`,
  `\\b${codeForm}\\b.{0,40}${codeWord}`,
  '\\b(?:otp|2fa|verification|authentication|one[- ]time)\\b',
  '\\b(?:security|confirmation|login|sign[- ]in)\\b.{0,40}\\b(?:code|pin)\\b',
  '^\\s*(?:\\d{4,8}|\\d{3}[- ]\\d{3})\\s*$',
].map((pattern) => new RegExp(pattern, 'isu'));

function isOptIn(text: string): boolean {
  return /^(?:START|UNSTOP)$/i.test(text.trim());
}

/** Whether a text is nothing but a command to whoever gets it: "STOP", "HELP", "START". */
export function isSmsCommand(text: string, autoresponseType?: string): boolean {
  return smsKeyword(text, autoresponseType) !== undefined || isOptIn(text);
}

/** Whether a person wrote this text to start a conversation, rather than a command or a machine. */
export function isSmsConversationInitiation(text: string, autoresponseType?: string): boolean {
  return (
    text.trim() !== '' &&
    !autoresponseType?.trim() &&
    !isSmsCommand(text, autoresponseType) &&
    !oneTimeCodes.some((pattern) => pattern.test(text))
  );
}

export function smsConsentEvent(text: string, autoresponseType?: string): SmsConsentEvent {
  const keyword = smsKeyword(text, autoresponseType);
  if (keyword === 'stop') return 'stop';
  if (keyword === 'start' || isOptIn(text)) return 'start';
  return isSmsConversationInitiation(text, autoresponseType) ? 'initiation' : 'ignored';
}

/** Whether an incoming text really came from the provider: its id is made from the provider's. */
export function isVerifiedSmsInbound(message: MessageRecord): boolean {
  const { id, provider, providerSid, createdAt } = message;
  if (!message.incoming || !providerSid || !Number.isSafeInteger(createdAt) || createdAt < 0) {
    return false;
  }
  const prefixed = id === `${provider}_${providerSid}` || id === `${provider}-${providerSid}`;
  if (provider === 'telnyx') return prefixed;
  return (
    provider === 'twilio' &&
    /^SM[0-9a-f]{32}$/i.test(providerSid) &&
    (prefixed || id === providerSid)
  );
}

const Time = z.int().min(0);

/** When the other side of a conversation last opted out of texts, and last opted in again. */
export const SmsReplyConsent = z.object({
  lineId: z.string().min(1),
  peer: z.string().min(1),
  /** The line's number that they texted. */
  receivingNumber: z.string().min(1),
  stoppedAt: Time.optional(),
  startedAt: Time.optional(),
});
export type SmsReplyConsent = z.infer<typeof SmsReplyConsent>;

export function mergeSmsReplyConsent(
  current: SmsReplyConsent | undefined,
  update: SmsReplyConsent,
): SmsReplyConsent {
  const { lineId, peer, receivingNumber } = update;
  const before =
    current?.lineId === lineId &&
    current.peer === peer &&
    current.receivingNumber === receivingNumber
      ? current
      : undefined;
  const stoppedAt = Math.max(before?.stoppedAt ?? -1, update.stoppedAt ?? -1);
  const startedAt = Math.max(before?.startedAt ?? -1, update.startedAt ?? -1);
  return {
    lineId,
    peer,
    receivingNumber,
    ...(stoppedAt >= 0 && { stoppedAt }),
    ...(startedAt >= 0 && { startedAt }),
  };
}
