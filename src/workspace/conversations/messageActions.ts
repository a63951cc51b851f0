import { askedAgainWhenLost } from '@/api';
import type { PendingCommand } from '@/data';
import { failedMessageStatuses, MessageRecord } from '@/domain';
import { observeOperation } from '@/telemetry';
import { checkSavedMessage, settleSavedMessage, type MessageCommand } from './checkedMessage';
import type { ConversationRoad } from './conversationRoad';
import { refusalOf } from './messageErrors';
import { pendingMessageFor, retryFailedMessage } from './messageRetries';
import {
  noMessageStorage as storage,
  type MessageIdentity,
  type RetryStatus,
} from './messageStorage';

type Text = {
  to: string;
  text: string;
  lineId: string;
  takeOver?: boolean;
  /**
   * Stands for the draft that holds the text, and is another value once that has been changed. The
   * id of a draft that outlives the app is a text, and begins the id of each request that sends it.
   */
  draft?: unknown;
  retryOf?: string;
  /** Hears the text's id, before anything is sent. */
  onRequestId?(requestId: string): void;
};

/** Sending texts, and settling those whose outcome is open. */
export function messageActions(road: ConversationRoad) {
  return {
    sendMessage: (
      to: string,
      text: string,
      lineId = road.selectedLineId,
      takeOver = false,
      draft?: Text['draft'],
      retryOf?: string,
      onRequestId?: Text['onRequestId'],
    ) =>
      observeOperation('send_message', () =>
        send(road, { to, text, lineId, takeOver, draft, retryOf, onRequestId }),
      ),

    /** The request id of an open attempt at just this. */
    pendingMessageId: (to: string, text: string, lineId: string, takeOver = false) =>
      road.pending.find(recoveryCommand(road, { to, text, lineId, takeOver }).identity)?.requestId,
    pendingMessageFor: (recipient: string) => pendingMessageFor(storage, recipient),
    failedMessageOriginal: (messageId: string) => storage.failedMessage(messageId),
    messageRetryState: (messageId: string) => storage.retryState(messageId),
    finishMessageRetry: (messageId: string, requestId: string, status: RetryStatus = 'retried') =>
      storage.recordRetry(messageId, { status, requestId }),

    retryMessage: (to: string, text: string, lineId: string, failedId: string, takeOver = false) =>
      retryFailedMessage({
        storage,
        recipient: to,
        originalId: failedId,
        send: () => send(road, { to, text, lineId, takeOver, retryOf: failedId }),
      }),

    async checkMessageStatus(
      to: string,
      text: string,
      lineId: string,
      requestId: string,
      takeOver = false,
    ) {
      road.requireConnection();
      await checkSavedMessage(recoveryCommand(road, { to, text, lineId, takeOver }), requestId);
    },

    async settleMessageStatus(
      to: string,
      text: string,
      lineId: string,
      requestId: string,
      message: MessageRecord,
    ) {
      const takeOver = pendingMessageFor(storage, to)?.takeOver;
      const command = recoveryCommand(road, { to, text, lineId, takeOver });
      return settleSavedMessage(command, requestId, message);
    },
  };
}

function recoveryCommand(road: ConversationRoad, given: Text): MessageCommand {
  const { text, lineId, takeOver = false, retryOf } = given;
  const { accountId, pending, refresh, assertCurrent } = road;
  const recipient = road.recipientOf(given.to, lineId);
  const identity: MessageIdentity = {
    accountId,
    kind: 'message',
    message: { lineId, recipient, text, takeOver, retryOf },
  };
  const body = { lineId, to: recipient, text, ...(takeOver && { takeOver }) };
  const post = async (requestId: string) =>
    MessageRecord.parse(await road.post('/v1/messages', { requestId, ...body }));
  return { identity, pending, storage, post, refresh, assertCurrent };
}

async function send(road: ConversationRoad, text: Text): Promise<void> {
  road.requireConnection();
  const { identity, post } = recoveryCommand(road, text);
  const entry = attemptAt(road, identity, text.draft);
  text.onRequestId?.(entry.requestId);
  // What is chosen meanwhile, be it another line or another account, is not for this text.
  const answer = await askedAgainWhenLost(() => post(entry.requestId)).catch((error: unknown) => {
    if (refusalOf(error).code === 'thread_claimed') entry.complete();
    throw error;
  });
  const lost = isLost(answer);
  if (lost) entry.complete();

  road.assertCurrent();
  // The answer has decided. Reporting a failed read would have the owner send the text again.
  await road.refresh().catch(() => {});
  if (lost || answer.status === 'uncertain') {
    throw new Error(answer.error || 'Check message status before retrying.');
  }
  entry.complete();
}

const isLost = ({ status, unconfirmedAt }: MessageRecord) =>
  failedMessageStatuses.includes(status) || unconfirmedAt !== undefined;

const draftsSent = new WeakMap<PendingCommand, unknown>();

/**
 * Until the outcome is known an attempt keeps its request id, so that sending again can't double
 * the text, whoever has the conversation by then. Once it is known, the same words are meant anew if
 * the text was lost or its draft has been changed.
 */
function attemptAt(
  { pending, messages }: ConversationRoad,
  identity: MessageIdentity,
  draft: unknown,
): PendingCommand {
  const { message } = identity;
  const otherwise = { ...identity, message: { ...message, takeOver: !message.takeOver } };
  const open = pending.find(identity) ?? pending.find(otherwise);
  const record = open && messages.find(({ id }) => id === open.requestId);
  const over =
    record && (isLost(record) || (record.status !== 'uncertain' && draftsSent.get(open) !== draft));
  if (open && !over) return open;

  open?.complete();
  const requestId =
    typeof draft === 'string' ? requestIdOf(draft, message.takeOver, messages) : undefined;
  const attempt = pending.begin(identity, requestId);
  draftsSent.set(attempt, draft);
  return attempt;
}

/** The same after a restart, unless the text has been lost meanwhile. */
function requestIdOf(draft: string, takeOver: boolean, messages: readonly MessageRecord[]): string {
  let requestId = takeOver ? `${draft}-over` : draft;
  while (messages.some((message) => message.id === requestId && isLost(message))) requestId += '-';
  return requestId;
}
