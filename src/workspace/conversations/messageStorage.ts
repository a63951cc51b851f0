import type { CommandIdentity, PendingMessage } from '@/data';

export type MessageIdentity = Extract<CommandIdentity, { kind: 'message' }>;

export type RetryStatus =
  | 'pending'
  | 'retried'
  | 'unconfirmed'
  | 'SMS_RECIPIENT_FIRST'
  | 'SMS_OPTED_OUT';

export type RetryRecord = { status: RetryStatus; requestId: string };

/** What is kept of one account's unfinished and failed texts beyond their request ids. */
export type MessageStorage = {
  listMessages(): readonly (PendingMessage & { requestId: string })[];
  failedMessage(
    requestId: string,
  ): Pick<PendingMessage, 'lineId' | 'recipient' | 'text'> | undefined;
  recordFailed(message: PendingMessage, requestId: string, status: 'failed' | 'unconfirmed'): void;
  /** These three go by the id of the failed text. */
  retryState(messageId: string): RetryRecord | undefined;
  recordRetry(messageId: string, record: RetryRecord): void;
  removeRetry(messageId: string): void;
  /** This one goes by the request id of the retry. */
  settleRetry(requestId: string, status: RetryStatus): void;
};

/** The phone keeps none of it: an unfinished send is forgotten when the app ends. */
export const noMessageStorage: MessageStorage = {
  listMessages: () => [],
  failedMessage: () => undefined,
  recordFailed: () => {},
  retryState: () => undefined,
  recordRetry: () => {},
  removeRetry: () => {},
  settleRetry: () => {},
};
