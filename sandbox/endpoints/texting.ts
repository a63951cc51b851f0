/*
 * Serves the texting endpoints other than sending: marking conversations read, telling whether a
 * reply may be sent, and making invitations. Switches play the other side and the carrier. The
 * handlers check a body, gather what the account holds, such as lines, messages, consents and read
 * markers, and leave the decision to the messaging rules or the text carrier; what they store
 * themselves is the read marker and the planned outcomes.
 */
import { z } from 'zod';
import { decode } from '@/domain/base/record';
import { refused } from '@/domain/calls/liveError';
import { conversationKey } from '@/domain/messaging/conversationKey';
import {
  type ConversationRead,
  ConversationReadRequest,
  markConversationRead,
} from '@/domain/messaging/conversationRead';
import { prepareSmsInvitation, smsInvitationShare } from '@/domain/messaging/smsInvitation';
import { newSmsInvitationCode } from '@/domain/messaging/smsInvitationCode';
import { SmsPolicyError } from '@/domain/messaging/smsPolicyError';
import { prepareSmsReply } from '@/domain/messaging/smsReply';
import type { SmsReplyAvailability } from '@/domain/messaging/smsReplyAvailability';
import { accept } from '../accept';
import { type Account, perAccount } from '../account';
import { type Endpoint, post, type Service } from '../endpoint';
import { AttachmentName } from '../media/attachments';
import { withLedger } from '../limits';
import { phoneOf } from '../phone';
import { Records } from '../records';
import {
  authorizeText,
  plannedOutcomesOf,
  receiveText,
  reportText,
  smsConsentsOf,
  smsRoute,
} from '../textCarrier';

/** How far each conversation is read, by its key. */
export const conversationReadsOf = perAccount(() => new Records<ConversationRead>());

/**
 * Whatever is not a string becomes empty instead of failing here, so a missing field is judged by
 * the later rules: a missing name like an empty one.
 */
const Text = z.string().catch('');
const ReplyQuestion = z.object({ to: Text, lineId: Text });
const InvitationRequest = z.object({ lineId: Text, senderName: Text });

export const textingEndpoints: Endpoint[] = [
  post('/v1/conversations/read', ({ account, body }) => {
    const reads = conversationReadsOf(account);
    // Decoded here only to find the marker stored so far; the raw body goes to
    // `markConversationRead`, which judges it and refuses texts of other conversations.
    const asked = decode(ConversationReadRequest, body);
    const current = asked && reads.get(conversationKey(asked.lineId, asked.peer));
    const messages = [...phoneOf(account).messages.values()];
    const read = markConversationRead(body, messages, current);
    reads.set(conversationKey(read.lineId, read.peer), read);
    return read;
  }),
  post('/v1/sms/reply-status', ({ account, body, sandbox }) => {
    const { to, lineId } = accept(ReplyQuestion, body, 'Choose a line and a recipient.');
    // The ledger comes first, so a question it refuses reaches neither the route nor the rules.
    withLedger(sandbox, account, (ledger) => ledger.admitSmsReplyCheck());
    return replyAvailability(sandbox, account, lineId, to);
  }),
  post('/v1/sms/invitations', ({ account, body }) => {
    const { lineId, senderName } = accept(InvitationRequest, body, 'Choose a line and a name.');
    const invitation = prepareSmsInvitation({
      ownerAccountId: account.id,
      line: phoneOf(account).lines.get(lineId),
      senderName,
      code: newSmsInvitationCode(),
      now: Date.now(),
    });
    return smsInvitationShare(invitation);
  }),
];

/** Asks the rules for a reply as if one were sent now. */
async function replyAvailability(
  sandbox: Service,
  account: Account,
  lineId: string,
  to: string,
): Promise<SmsReplyAvailability> {
  const { lines, messages } = phoneOf(account);
  const line = lines.get(lineId);
  // An unknown line and one without SMS get the same answer. Thrown outside the `try`, it stays a
  // refusal and does not become an availability.
  if (!line?.sms) throw refused(403, 'Select one of your SMS-capable numbers.');
  const from = line.number;
  try {
    // Called for its refusals alone: the prepared reply is dropped and nothing is sent.
    prepareSmsReply({
      route: await smsRoute(sandbox, to),
      origin: { kind: 'manual' },
      lineId,
      from,
      to,
      text: '',
      messages: [...messages.values()],
      consent: smsConsentsOf(account).get(conversationKey(lineId, to)),
    });
    // Awaited inside the `try`, so that a refusal from here is caught as well.
    await authorizeText(sandbox, account, from, to);
    return { _tag: 'Ready' };
  } catch (refusal) {
    // Only a policy refusal is an answer; any other error fails the request.
    if (!(refusal instanceof SmsPolicyError)) throw refusal;
    return refusal.code === 'SMS_RECIPIENT_FIRST'
      ? { _tag: 'RecipientFirst' }
      : { _tag: 'Refused', message: refusal.message };
  }
}

const ArrivingText = z.object({
  lineId: z.string().optional(),
  from: z.string(),
  text: z.string().default(''),
  media: z.array(AttachmentName).optional(),
});

const NextOutcome = z.object({
  status: z.string(),
  errorCode: z.string().optional(),
  gaveUp: z.boolean().optional(),
});

/** What the other side and the carrier do: `{ "from": "+1…", "text": "STOP" }` reaches the first line. */
export const textingSwitches: Endpoint[] = [
  post('/texts/receive', ({ account, body }) => {
    const { lineId, ...text } = accept(ArrivingText, body, 'Say who texts what.');
    // Without `lineId` the text goes to the first line; the empty default covers an account with
    // no lines.
    const [firstLineId = ''] = phoneOf(account).lines.keys();
    return receiveText(account, { lineId: lineId ?? firstLineId, ...text });
  }),
  post('/texts/next', ({ account, body }) => {
    plannedOutcomesOf(account).push(accept(NextOutcome, body, 'Name a status.'));
  }),
  post('/texts/report', ({ account, body }) => {
    const { id, status, errorCode } = body as { id: string; status: string; errorCode?: string };
    return reportText(account, id, status, errorCode);
  }),
];
