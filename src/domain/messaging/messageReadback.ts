import { taggedError } from '../base/taggedError';
import { failedMessageStatuses, type MessageRecord } from './messageRecord';

/** A send whose outcome the app doesn't know, and the step that asks the service for the text. */
export interface MessageReadback {
  requestId: string;
  lineId: string;
  recipient: string;
  read(): Promise<MessageRecord | undefined>;
}

export type MessageAttempt =
  | { _tag: 'Missing' }
  | {
      _tag: 'Sending' | 'Sent' | 'Delivered' | 'Failed' | 'Unresolved' | 'Unconfirmed';
      message: MessageRecord;
    };

export class MessageReadbackError extends taggedError('MessageReadbackError')<{
  reason: 'refused' | 'unavailable' | 'identity-mismatch';
  message: string;
  /** What the read failed with. */
  cause?: unknown;
}> {}

/** Finds out what became of a send. A read that fails says nothing about the text. */
export async function readMessageAttempt(request: MessageReadback): Promise<MessageAttempt> {
  let message;
  try {
    message = await request.read();
  } catch (cause) {
    throw new MessageReadbackError({
      reason: isUnsentMessageRefusal(cause) ? 'refused' : 'unavailable',
      message: 'Message status could not be checked. Try again when connected.',
      cause,
    });
  }
  if (!message) return { _tag: 'Missing' };
  if (
    message.id !== request.requestId ||
    message.incoming ||
    message.lineId !== request.lineId ||
    message.to !== request.recipient
  ) {
    throw new MessageReadbackError({
      reason: 'identity-mismatch',
      message: 'Message status does not match this conversation.',
    });
  }
  return { _tag: attemptState(message), message };
}

function attemptState({ status, unconfirmedAt }: MessageRecord) {
  if (['dispatching', 'queued', 'sending'].includes(status)) return 'Sending';
  if (status === 'sent') return 'Sent';
  if (status === 'delivered') return 'Delivered';
  if (failedMessageStatuses.includes(status)) return 'Failed';
  return status === 'uncertain' && unconfirmedAt !== undefined ? 'Unconfirmed' : 'Unresolved';
}

/** Whether the service refused a text for good, and nothing of it went out. */
export function isUnsentMessageRefusal(error: unknown): boolean {
  if (typeof error !== 'object' || error === null) return false;
  const { status, unsent } = error as { status?: unknown; unsent?: unknown };
  return (
    unsent === true &&
    typeof status === 'number' &&
    status >= 400 &&
    status < 500 &&
    // The session ended: signed in again, the same text may go out.
    status !== 401
  );
}
