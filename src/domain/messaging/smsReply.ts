import { vizezPolicyUrls } from '../accounts/policyPages';
import { firstContactSmsText, smsLengthLimit, textWithoutFooter } from './firstContactSms';
import { failedMessageStatuses, type MessageRecord } from './messageRecord';
import { isSmsCommand, type SmsReplyConsent } from './smsConsent';
import { SmsPolicyError, smsRecipientFirstGuidance, smsRefusal } from './smsPolicyError';

/**
 * Goes ahead of the first reply off the carrier's own network, once for each version. A command goes
 * without: behind it, a shop's machine wouldn't know "STOP".
 */
export const firstResponseDisclosure =
  'ZerozoZadir SMS (Kestavo Capital, LLC). Message frequency may vary. ' +
  'Standard Message and Data Rates may apply. Reply STOP to opt out. Reply HELP for help. ' +
  `Terms: ${vizezPolicyUrls.terms} Privacy: ${vizezPolicyUrls.privacy}`;
export const smsDisclosureVersion = '2026-11-07';

export type SmsRoute = 'on-net' | 'off-net';

/** Who wrote a text: "manual" for the owner's own hand, else "api-key", "automation" or others. */
export interface SmsOrigin {
  kind: string;
}

export interface SmsReplyRequest {
  route: SmsRoute;
  origin: SmsOrigin;
  lineId: string;
  from: string;
  to: string;
  text: string;
  messages: readonly MessageRecord[];
  consent?: SmsReplyConsent;
}

export interface PreparedSmsReply {
  text: string;
  /** Set when the text carries the disclosure. */
  smsDisclosureVersion?: string;
}

/** What the owner wrote, without what was added on the way; nothing if that can't be told. */
export function textWithoutDisclosure(sent: PreparedSmsReply): string | undefined {
  if (!sent.smsDisclosureVersion) return textWithoutFooter(sent.text);
  const prefix = `${firstResponseDisclosure}\n\n`;
  const known = sent.smsDisclosureVersion === smsDisclosureVersion && sent.text.startsWith(prefix);
  return known ? sent.text.slice(prefix.length) : undefined;
}

/** The text as it may go out, or the reason why it may not. */
export function prepareSmsReply(request: SmsReplyRequest): PreparedSmsReply {
  const { lineId, from, to, text, messages } = request;
  if (request.route === 'on-net') return { text: firstContactSmsText(text, lineId, to, messages) };
  if (request.origin.kind !== 'manual') {
    throw smsRefusal(
      'SMS_MANUAL_REPLY_REQUIRED',
      'Off-net texts require a manually written reply in Zandle. ' +
        'Assistant, API key and automated texts are unavailable.',
    );
  }

  const conversation = messages.filter(
    (message) =>
      message.lineId === lineId &&
      (message.incoming
        ? message.from === to && message.to === from
        : message.from === from && message.to === to),
  );
  const consent = request.consent?.receivingNumber === from ? request.consent : undefined;
  if (!recipientConsented(conversation, consent)) {
    throw smsRefusal('SMS_RECIPIENT_FIRST', smsRecipientFirstGuidance);
  }

  const disclosed = conversation.filter(
    (message) => !message.incoming && message.smsDisclosureVersion === smsDisclosureVersion,
  );
  if (disclosed.some(isOutcomeOpen)) {
    throw smsRefusal(
      'SMS_FIRST_REPLY_PENDING',
      'Your first reply is still unconfirmed. Check its delivery before sending another message.',
    );
  }
  const prepared =
    disclosed.some(wasAccepted) || isSmsCommand(text)
      ? { text }
      : { text: `${firstResponseDisclosure}\n\n${text}`, smsDisclosureVersion };
  if (prepared.text.length > smsLengthLimit) {
    throw smsRefusal(
      'SMS_TOO_LONG',
      'Shorten your first reply to make room for the required SMS disclosure.',
    );
  }
  return prepared;
}

/** They opted in again after opting out, or started the conversation since they last opted out. */
function recipientConsented(
  conversation: readonly MessageRecord[],
  consent: SmsReplyConsent | undefined,
): boolean {
  const stoppedAt = consent?.stoppedAt ?? -1;
  return (
    (stoppedAt >= 0 && (consent?.startedAt ?? -1) > stoppedAt) ||
    conversation.some(
      (message) =>
        message.incoming &&
        message.recipientInitiated &&
        message.providerSid &&
        message.createdAt > stoppedAt,
    )
  );
}

function isOutcomeOpen(message: MessageRecord): boolean {
  return (
    message.status === 'dispatching' ||
    (message.status === 'uncertain' && !message.providerSid && message.unconfirmedAt === undefined)
  );
}

function wasAccepted(message: MessageRecord): boolean {
  return Boolean(message.providerSid) && !failedMessageStatuses.includes(message.status);
}

/** Everything in it answers at once, so that no other text comes between the rules and the claim. */
export interface SmsClaimStore<Claim> {
  message(id: string): MessageRecord | undefined;
  messages(): readonly MessageRecord[];
  smsReplyConsent(lineId: string, peer: string): SmsReplyConsent | undefined;
  claim(id: string, kind: 'message', fingerprint: string, record: MessageRecord): Claim;
}

/**
 * Claims the id of a new outgoing text, once the texting rules have let it through. On the
 * carrier's own network a refused text is stored as failed, so the owner sees it in the thread.
 */
export function claimSmsReply<Claim>(
  store: SmsClaimStore<Claim>,
  message: MessageRecord,
  fingerprint: string,
  route: SmsRoute,
  origin: SmsOrigin,
): Claim {
  const claim = (record: MessageRecord) => store.claim(message.id, 'message', fingerprint, record);
  if (store.message(message.id)) return claim(message);

  const { lineId, from, to, text } = message;
  const consent = store.smsReplyConsent(lineId, to);
  const request = { route, origin, lineId, from, to, text, messages: store.messages(), consent };
  let prepared;
  try {
    prepared = prepareSmsReply(request);
  } catch (refusal) {
    if (!(refusal instanceof SmsPolicyError) || route !== 'on-net') throw refusal;
    return claim({ ...message, status: 'failed', error: refusal.message });
  }
  return claim({ ...message, ...prepared });
}
