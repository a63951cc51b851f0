// No screen recovers a text in this way.

import {
  failedMessageStatuses,
  isSettledMessage,
  smsCarrierOptOutCode,
  textWithoutDisclosure,
  type MessageRecord,
} from '@/domain';
import {
  MessageDefinitelyFailed,
  MessagePolicyBlocked,
  type RetryRecord,
  type VizezActions,
} from '@/workspace';

export type RecoveryAction = 'check' | 'send-again' | 'retry';

/**
 * The line and recipient are kept with the words so that `originalMessageText` can tell whether
 * they belong to the message at hand.
 */
type SavedText = { lineId: string; recipient: string; text: string };

export type RecoveryInputs = {
  messages: readonly MessageRecord[];
  /** Of the failed or unconfirmed text. */
  id: string;
  action: RecoveryAction;
  failedOriginal(messageId: string): SavedText | undefined;
  checkMessageStatus?: VizezActions['checkMessageStatus'];
  pendingMessageId?: VizezActions['pendingMessageId'];
  retryState?: VizezActions['messageRetryState'];
  finishRetry?: VizezActions['finishMessageRetry'];
  retry?: VizezActions['retryMessage'];
  send(recipient: string, text: string, lineId: string): Promise<unknown>;
};

const hasFailed = ({ status }: MessageRecord) => failedMessageStatuses.includes(status);

/**
 * An undefined id finds nothing, which lets `check` look for a retry without first asking whether
 * there is one.
 */
export function outgoingMessage(messages: readonly MessageRecord[], id: string | undefined) {
  return messages.find((message) => message.id === id && !message.incoming);
}

/** What the owner wrote, if that can be told. */
export function originalMessageText(message: MessageRecord, saved?: SavedText): string | undefined {
  // Saved words count only if both line and recipient match. Otherwise they are derived from the
  // record, which can give undefined, and callers must handle that.
  if (saved?.lineId === message.lineId && saved.recipient === message.to) return saved.text;
  return textWithoutDisclosure(message);
}

/** Whether a failed text is being, or has been, sent again. */
export function messageRetryPresentationState(
  id: string,
  readers: Pick<RecoveryInputs, 'messages' | 'retryState' | 'failedOriginal'> & {
    pendingMessageFor(recipient: string): (SavedText & { requestId: string }) | undefined;
  },
): RetryRecord | undefined {
  const record = readers.retryState?.(id);
  const message = outgoingMessage(readers.messages, id);
  // A retry record is the better witness and is returned as it is. The comparison below serves
  // only a failed message that has none.
  if (record || !message || !hasFailed(message)) return record;
  const pending = readers.pendingMessageFor(message.to);
  const text = originalMessageText(message, readers.failedOriginal(id));
  // The same recipient is not enough: a pending text on another line, or with other words, is a
  // separate message and not a retry of this one.
  if (pending?.lineId !== message.lineId || pending.text !== text) return undefined;
  return { status: 'pending', requestId: pending.requestId };
}

/** Checks on a text that failed or stayed unconfirmed, or sends it again. */
export async function recoverWebMessage(inputs: RecoveryInputs): Promise<true> {
  const message = outgoingMessage(inputs.messages, inputs.id);
  if (!message) throw new Error('This message is no longer available. Refresh the conversation.');
  const text = originalMessageText(message, inputs.failedOriginal(message.id));
  await (inputs.action === 'check' ? check : resend)(inputs, message, text);
  return true;
}

async function resend(inputs: RecoveryInputs, message: MessageRecord, text: string | undefined) {
  const { action, retry, send } = inputs;
  // An unconfirmed text may still arrive, so it can be repeated only once it is both uncertain and
  // settled; before that, a second copy could reach the recipient.
  if (action === 'send-again' && !(message.status === 'uncertain' && isSettledMessage(message))) {
    throw new Error('Check the message status before sending again.');
  }
  if (action === 'retry' && !hasFailed(message)) {
    throw new Error('Check the message status before retrying.');
  }
  // Comes before the test of the text, so an opt-out is reported as such even when the original
  // words can't be told.
  if (message.errorCode === smsCarrierOptOutCode) throw new MessagePolicyBlocked();
  if (!text) throw new Error('This message cannot be retried safely. Write a new message instead.');
  const { to, lineId, id } = message;
  // `retry` also gets the failed message's id, which the plain `send` has no place for.
  await (retry ? retry(to, text, lineId, id) : send(to, text, lineId));
}

async function check(inputs: RecoveryInputs, message: MessageRecord, text: string | undefined) {
  const { checkMessageStatus, pendingMessageId } = inputs;
  const { id, to, lineId } = message;
  const record = inputs.retryState?.(id);
  const retryId = record?.status === 'pending' ? record.requestId : undefined;
  // A pending retry stands in for the message: if `m` is being retried as `again`, the check asks
  // about `again`. Without one, it asks about `m` itself.
  const requestId = retryId ?? id;
  // Does nothing unless a retry is pending, so `settleRetry` can also wrap a check of the original
  // message.
  const finish = (status?: RetryRecord['status']) =>
    retryId && inputs.finishRetry?.(id, retryId, status);

  /** The retry's record is closed by any outcome that is final. */
  async function settleRetry(attempt: () => Promise<void> | void) {
    // Success and a definite failure close the record plainly, and a policy block closes it as
    // opted out. Any other error, such as a lost connection, leaves it pending for a later check.
    // The error is rethrown in each case, so the caller still learns of it.
    try {
      await attempt();
      finish();
    } catch (error) {
      if (error instanceof MessageDefinitelyFailed) finish();
      if (error instanceof MessagePolicyBlocked) finish('SMS_OPTED_OUT');
      throw error;
    }
  }

  if (text && checkMessageStatus) {
    // Looks up the pending id under both values of the flag, false first, and keeps the one that
    // leads to the attempt in question. The status check must then be made with that same flag.
    const takeOver = [false, true].find(
      (flag) => pendingMessageId?.(to, text, lineId, flag) === requestId,
    );
    // `false` is a valid find, so a plain truth test would skip it.
    if (takeOver !== undefined) {
      return settleRetry(() => checkMessageStatus(to, text, lineId, requestId, takeOver));
    }
  }

  // With no matching pending id, the history may already tell how the retry ended, and then
  // nothing needs to be asked. Line and recipient must agree before its outcome may close the
  // record.
  const retried = outgoingMessage(inputs.messages, retryId);
  if (retried?.lineId === lineId && retried.to === to && hasOutcome(retried)) {
    return settleRetry(() => throwIfFailed(retried));
  }

  if (!text || !checkMessageStatus) {
    throw new Error('Message status could not be checked. Try again when connected.');
  }
  // Asks about the original and stays outside `settleRetry`: its answer says nothing about a
  // retry, whose record must remain open.
  await checkMessageStatus(to, text, lineId, id);
}

/**
 * Other statuses, `uncertain` among them, are no outcome and leave the retry unsettled.
 */
function hasOutcome(message: MessageRecord): boolean {
  return message.status === 'sent' || message.status === 'delivered' || hasFailed(message);
}

function throwIfFailed(attempt: MessageRecord): void {
  // The opt-out code is tested before the status, so that `settleRetry` closes the record as opted
  // out and not as a plain failure.
  if (attempt.errorCode === smsCarrierOptOutCode) throw new MessagePolicyBlocked();
  if (!hasFailed(attempt)) return;
  const message = 'Message could not be sent. Try again.';
  throw new MessageDefinitelyFailed({ message, requestId: attempt.id });
}
