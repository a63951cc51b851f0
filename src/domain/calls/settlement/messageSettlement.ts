import { finalMessageStatuses, type MessageRecord } from '../../messaging/messageRecord';
import { openRequestStatuses, unconfirmedWaitMs } from './openRequest';

/** When the service stops waiting to hear what became of a text. */
export function messageOutcomeDueAt(
  message: Pick<MessageRecord, 'incoming' | 'status' | 'createdAt' | 'unconfirmedAt'>,
): number | undefined {
  const open = openRequestStatuses.includes(message.status) && message.unconfirmedAt === undefined;
  return open && !message.incoming ? message.createdAt + unconfirmedWaitMs : undefined;
}

/** A text that the carrier once accepted keeps what it already says about itself. */
export function settleUnconfirmedMessage<Message extends Pick<MessageRecord, 'providerSid'>>(
  message: Message,
  unconfirmedAt: number,
): Message & Pick<MessageRecord, 'status' | 'unconfirmedAt' | 'error'> {
  return {
    ...message,
    status: 'uncertain',
    unconfirmedAt,
    ...(message.providerSid === undefined && {
      error: 'The carrier never confirmed that this message was sent.',
    }),
  };
}

export function isSettledMessage(
  message: Pick<MessageRecord, 'status' | 'unconfirmedAt'>,
): boolean {
  return (
    message.status === 'received' ||
    finalMessageStatuses.includes(message.status) ||
    (message.status === 'uncertain' && message.unconfirmedAt !== undefined)
  );
}
