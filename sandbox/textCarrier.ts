import { randomUUID } from 'node:crypto';
import { refused } from '@/domain/calls/liveError';
import type { CarrierReceipt } from '@/domain/calls/outgoing/livePhonePorts';
import { settleUnconfirmedMessage } from '@/domain/calls/settlement/messageSettlement';
import { conversationKey } from '@/domain/messaging/conversationKey';
import { withMessageReceipt } from '@/domain/messaging/messageReceipt';
import type { MessageRecord } from '@/domain/messaging/messageRecord';
import {
  isVerifiedSmsInbound,
  mergeSmsReplyConsent,
  smsConsentEvent,
  type SmsReplyConsent,
} from '@/domain/messaging/smsConsent';
import {
  authorizeSmsRecipient,
  inboundSmsPreference,
  newerSmsPreference,
  type SmsPreference,
} from '@/domain/messaging/smsPreference';
import type { SmsRoute } from '@/domain/messaging/smsReply';
import { type Account, perAccount } from './account';
import { attach, type AttachmentName } from './media/attachments';
import { phoneOf } from './phone';
import type { Service } from './endpoint';

/** How long the carrier takes to confirm a delivery. */
const deliveryMs = 500;

/** Who may be texted, by conversation key. */
export const smsConsentsOf = perAccount(() => new Map<string, SmsReplyConsent>());

/** Who opted out of texts, by the numbers of the line and the recipient. */
const preferencesOf = perAccount(() => new Map<string, SmsPreference>());

/** What the carrier makes of a text. `gaveUp`: the service has stopped waiting for an "uncertain" one. */
export type SendOutcome = { status: string; errorCode?: string; gaveUp?: boolean };

/** The outcomes of the next texts, in their order, where somebody decided on them. */
export const plannedOutcomesOf = perAccount((): SendOutcome[] => []);

const preferenceKey = (lineNumber: string, recipient: string) => `${lineNumber} ${recipient}`;

function holderOf(sandbox: Service, number: string) {
  for (const account of sandbox.accounts.values()) {
    for (const line of phoneOf(account).lines.values()) {
      if (line.number === number) return { account, line };
    }
  }
  return undefined;
}

/** Texts between the service's own lines stay on its network. */
export async function smsRoute(sandbox: Service, number: string): Promise<SmsRoute> {
  return holderOf(sandbox, number) ? 'on-net' : 'off-net';
}

/** The rules for replies know nothing of opt-outs on the own network, so the carrier asks here. */
export async function authorizeText(
  sandbox: Service,
  account: Account,
  from: string,
  to: string,
): Promise<void> {
  if ((await smsRoute(sandbox, to)) !== 'on-net') return;
  const smsPreference = async (lineNumber: string, recipient: string) =>
    preferencesOf(account).get(preferenceKey(lineNumber, recipient));
  await authorizeSmsRecipient({ smsPreference }, from, to);
}

export async function sendText(
  sandbox: Service,
  account: Account,
  message: MessageRecord,
): Promise<CarrierReceipt> {
  const { id, from, to, text } = message;
  await authorizeText(sandbox, account, from, to);
  const planned = plannedOutcomesOf(account).shift();
  if (planned) return sendAsPlanned(account, message, planned);
  const holder = holderOf(sandbox, to);
  if (holder) receiveText(holder.account, { lineId: holder.line.id, from, text });
  setTimeout(() => {
    if (phoneOf(account).messages.get(id)?.status === 'sent') reportText(account, id, 'delivered');
  }, deliveryMs).unref();
  return { sid: `sandbox-${id}`, status: 'sent' };
}

/** The text stays as planned until somebody reports what became of it. */
function sendAsPlanned(
  account: Account,
  message: MessageRecord,
  { status, errorCode, gaveUp }: SendOutcome,
): CarrierReceipt {
  const { id } = message;
  const { messages } = phoneOf(account);
  if (status === 'uncertain') {
    if (gaveUp) messages.set(id, settleUnconfirmedMessage(message, Date.now()));
    throw new Error('The carrier gave no answer.');
  }
  const sid = `sandbox-${id}`;
  messages.set(id, withMessageReceipt({ ...message, providerSid: sid }, status, errorCode));
  return { sid, status };
}

/** The carrier tells what became of a text. */
export function reportText(
  account: Account,
  id: string,
  status: string,
  errorCode?: string,
): MessageRecord {
  const { messages } = phoneOf(account);
  const message = messages.get(id);
  if (!message) throw refused(404, 'There is no such text.');
  const reported = withMessageReceipt(message, status, errorCode);
  messages.set(id, reported);
  return reported;
}

type IncomingText = { lineId: string; from: string; text: string; media?: AttachmentName[] };

/** A text reaches one of the account's lines; a STOP or START in it takes effect at once. */
export function receiveText(
  account: Account,
  { lineId, from, text, media }: IncomingText,
): MessageRecord {
  const { lines, messages } = phoneOf(account);
  const line = lines.get(lineId);
  if (!line) throw refused(404, 'There is no such line.');
  const createdAt = Date.now();
  const providerSid = randomUUID();
  const event = smsConsentEvent(text);
  const received: MessageRecord = {
    id: `telnyx_${providerSid}`,
    provider: 'telnyx',
    lineId,
    from,
    to: line.number,
    text,
    incoming: true,
    status: 'received',
    createdAt,
    providerSid,
    ...(event !== 'ignored' && { smsConsentEvent: event }),
  };
  const message = {
    ...received,
    ...attach(account, received.id, media),
    ...(event === 'initiation' && { recipientInitiated: isVerifiedSmsInbound(received) }),
  };
  messages.set(message.id, message);
  hear(account, message, event);
  return message;
}

function hear(account: Account, message: MessageRecord, event: string): void {
  const { id, lineId, from, to, text, createdAt } = message;
  if (event === 'stop' || event === 'start') {
    const consents = smsConsentsOf(account);
    const key = conversationKey(lineId, from);
    const time = event === 'stop' ? { stoppedAt: createdAt } : { startedAt: createdAt };
    const update = { lineId, peer: from, receivingNumber: to, ...time };
    consents.set(key, mergeSmsReplyConsent(consents.get(key), update));
  }
  const preference = inboundSmsPreference({
    text,
    // The provider recognises both words by itself, and says so.
    autoresponseType: event === 'start' ? 'START' : undefined,
    profileId: 'sandbox',
    occurredAt: createdAt,
    receivedAt: createdAt,
    recipient: from,
    receivingNumber: to,
    eventId: id,
  });
  if (!preference) return;
  const preferences = preferencesOf(account);
  const key = preferenceKey(to, from);
  if (newerSmsPreference(preferences.get(key), preference)) preferences.set(key, preference);
}
