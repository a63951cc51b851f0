import { askedAgainWhenLost, sessionGuard } from '@/api';
import type { CommandIdentity } from '@/data';
import { failedMessageStatuses, isSettledMessage, MessageRecord } from '@/domain';
import { observeOperation } from '@/telemetry';
import { checkSavedMessage, settleSavedMessage, type MessageCommand } from './checkedMessage';
import type { ConversationRoad } from './conversationRoad';
import { MessageDefinitelyFailed, MessageLeftUncertain } from './messageErrors';
import { pendingMessageFor, retryFailedMessage } from './messageRetries';
import {
  noMessageStorage as storage,
  type MessageIdentity,
  type RetryStatus,
} from './messageStorage';

type Text = SendOptions & { to: string; text: string; lineId: string; takeOver?: boolean };

type SendOptions = {
  /**
   * Becomes the text's id, and so tells it from another with the same words. Without one, the same
   * words are the same text while its outcome is open.
   */
  requestId?: string;
  retryOf?: string;
  /** The answer was lost, and a read is to tell what became of the text. */
  onLost?(): void;
};

const NOT_SENT = 'Message could not be sent.';
const CHECK_STATUS = 'Check message status before retrying.';

/** Sending texts, and settling those whose outcome is open. */
export function messageActions(road: ConversationRoad) {
  return {
    sendMessage: (
      to: string,
      text: string,
      lineId = road.selectedLineId,
      takeOver = false,
      options?: SendOptions,
    ) =>
      observeOperation('send_message', () =>
        send(road, { to, text, lineId, takeOver, ...options }),
      ),

    /**
     * Waits until it is known what became of a text, and fails if it never came. Sends nothing.
     * `onLost` hears that its answer won't come any more.
     */
    async findMessage(requestId: string, onLost?: () => void) {
      const command = road.pending.begin(identityOf(road, requestId), requestId);
      command.lost = true;
      const send = () => Promise.reject(new Error(NOT_SENT));
      const read = finder(road);
      await road.pending.carryOut(identityOf(road, requestId), {
        send,
        find(id) {
          onLost?.();
          return read(id);
        },
      });
    },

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
  // It belongs to the account that it was written in, whatever is shown by the time it leaves.
  const guard = sessionGuard('Your account changed. Check message activity before retrying.');
  const post = async (requestId: string) =>
    MessageRecord.parse(await road.post('/v1/messages', { requestId, ...body }, guard));
  return { identity, pending, storage, post, refresh, assertCurrent };
}

/** A text with an id of its own is a command apart from all others. */
const identityOf = ({ accountId }: ConversationRoad, requestId: string) =>
  ({ accountId, kind: 'text', fingerprint: requestId }) as const;

const finder = (road: ConversationRoad) => async (requestId: string) =>
  (await road.readAnew()).messages.find(({ id }) => id === requestId);

async function send(road: ConversationRoad, text: Text): Promise<void> {
  road.requireConnection();
  const { identity: sameWords, post } = recoveryCommand(road, text);
  const identity = text.requestId ? identityOf(road, text.requestId) : sameWords;
  completeSettled(road, identity);
  road.pending.begin(identity, text.requestId);
  const find = finder(road);
  let lost = false;
  const answer = await road.pending.carryOut(identity, {
    send: (requestId, lost) => askedAgainWhenLost(() => post(requestId), lost),
    find(requestId) {
      if (!lost) text.onLost?.();
      lost = true;
      return find(requestId);
    },
  });

  road.assertCurrent();
  // The answer has decided: nobody waits for the read, or has the text told as failed with it.
  void road.refresh().catch(() => {});
  if (failedMessageStatuses.includes(answer.status)) {
    throw new MessageDefinitelyFailed({
      requestId: answer.id,
      message: answer.error || CHECK_STATUS,
    });
  }
  if (answer.status !== 'uncertain') return;
  // The service doesn't know yet itself, so a repeat must only ask it again.
  if (answer.unconfirmedAt === undefined) road.pending.begin(identity, answer.id);
  throw new MessageLeftUncertain({ message: answer.error || CHECK_STATUS });
}

/** Once the carrier has told of a text, the same words are another. */
function completeSettled({ pending, messages }: ConversationRoad, identity: CommandIdentity): void {
  const open = pending.find(identity);
  const record = open && messages.find(({ id }) => id === open.requestId);
  if (record && (isSettledMessage(record) || record.status === 'sent')) open.complete();
}
