/*
 * Guards the resending of a failed text, so that it is not sent twice while an earlier retry is
 * open or done. `retryFailedMessage` stores a retry record under the failed text's id as soon as
 * the new request id is known. `withRetrySettlement` later closes that record by the request id of
 * the retry. Both pass errors on to the caller after the record has been dealt with.
 */
import { isUnsentMessageRefusal, normalizeConversationNumber } from '@/domain';
import {
  isDefinitelyUnsent,
  MessageDefinitelyFailed,
  MessageFinalUncertain,
  MessageOutcomeUncertain,
  policyCodeOf,
} from './messageErrors';
import type { MessageStorage, RetryStatus } from './messageStorage';

export function pendingMessageFor(storage: MessageStorage, recipient: string) {
  const number = normalizeConversationNumber(recipient);
  return storage
    .listMessages()
    .find((message) => normalizeConversationNumber(message.recipient) === number);
}

type Retry = {
  storage: MessageStorage;
  recipient: string;
  /** The failed text. */
  originalId: string;
  send(onRequestId: (requestId: string) => void): Promise<void>;
};

/** Sends a failed text again, and only once. */
export async function retryFailedMessage(retry: Retry): Promise<void> {
  const { storage, recipient, originalId } = retry;
  const earlier = storage.retryState(originalId);
  // An 'unconfirmed' record may be retried again; 'pending', 'retried' and the two policy codes
  // all refuse.
  if (earlier && earlier.status !== 'unconfirmed') {
    throw new Error('This message has already been retried. Check its latest status.');
  }
  // A function, because it is asked twice: before sending, and again after a failure, when the
  // answer may have changed.
  const unfinished = () => pendingMessageFor(storage, recipient);
  const open = unfinished();
  if (open) throw new MessageOutcomeUncertain(open.requestId);

  let requestId: string | undefined;
  const record = (status: RetryStatus) => {
    // Without a request id nothing is recorded, so a send that fails before reporting one leaves
    // the failed text free to be retried.
    if (requestId) storage.recordRetry(originalId, { status, requestId });
  };
  try {
    await retry.send((id) => {
      requestId = id;
      record('pending');
    });
    record('retried');
  } catch (error) {
    // The outcome is still open here, so a record that was made stays 'pending' and blocks another
    // retry until it is settled.
    if (!requestId || error instanceof MessageOutcomeUncertain || unfinished()) throw error;
    const code = policyCodeOf(error);
    // Only a text that surely was not sent, and was refused without a policy code, becomes free
    // for another retry. A policy code is kept as the status.
    if (!code && isDefinitelyUnsent(error)) storage.removeRetry(originalId);
    else record(code ?? 'retried');
    throw error;
  }
}

/** When the attempt that `settle` decides was a retry, the failed text learns how it ended. */
export async function withRetrySettlement(
  storage: MessageStorage,
  requestId: string,
  settle: () => Promise<void>,
): Promise<void> {
  // Looked up before `settle` runs, so that `retryOf` is at hand below even if settling takes the
  // message off the list.
  const saved = storage.listMessages().find((message) => message.requestId === requestId);
  try {
    await settle();
    storage.settleRetry(requestId, 'retried');
  } catch (error) {
    // Both errors end the attempt for good. Any other error without a policy code leaves the
    // record alone, unless it is a refusal that proves the text unsent.
    const over = error instanceof MessageDefinitelyFailed || error instanceof MessageFinalUncertain;
    const status = over ? 'retried' : policyCodeOf(error);
    if (status) storage.settleRetry(requestId, status);
    else if (saved?.retryOf && isUnsentMessageRefusal(error)) {
      storage.removeRetry(saved.retryOf);
    }
    throw error;
  }
}
