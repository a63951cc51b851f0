import { messageDeliveryFailure } from './carrierFailures';
import { failedMessageStatuses, finalMessageStatuses, type MessageRecord } from './messageRecord';

/**
 * The stored text after the provider reported a status. Once the service has given up on a text,
 * only a final status changes it.
 */
export function withMessageReceipt(
  message: MessageRecord,
  status: string,
  errorCode?: string,
): MessageRecord {
  if (message.unconfirmedAt !== undefined && !finalMessageStatuses.includes(status)) return message;
  const { error: _error, errorCode: _code, unconfirmedAt: _time, ...settled } = message;
  return errorCode && failedMessageStatuses.includes(status)
    ? { ...settled, status, errorCode, error: messageDeliveryFailure(errorCode) }
    : { ...settled, status };
}
