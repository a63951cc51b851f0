// No screen comes here: texts leave by `sendMessage` in `messageActions.ts`.

import type { PendingCommand, PendingCommands } from '@/data';
import {
  MessageReadbackError,
  readMessageAttempt,
  type MessageAttempt,
  type MessageRecord,
} from '@/domain';
import {
  failureOf,
  isDefinitelyUnsent,
  MessageFinalUncertain,
  MessageOutcomeUncertain,
  refusalOf,
} from './messageErrors';
import { withRetrySettlement } from './messageRetries';
import type { MessageIdentity, MessageStorage } from './messageStorage';

/** One text, and the steps that the protocol needs to settle it. */
export type MessageCommand = {
  identity: MessageIdentity;
  pending: PendingCommands;
  storage: MessageStorage;
  /** For a request id that the service knows, this gives the stored text and sends nothing. */
  post(requestId: string): Promise<MessageRecord>;
  refresh(): Promise<unknown>;
  assertCurrent(): void;
  beforeDispatch?(requestId: string): void;
};

/** Sends a text at most once: an attempt that is still open is read back instead. */
export async function sendCheckedMessage(command: MessageCommand): Promise<void> {
  const { pending, identity } = command;
  const unfinished = pending.find(identity);
  if (unfinished) return reconcile(command, unfinished, () => command.post(unfinished.requestId));

  const entry = pending.begin(identity);
  command.beforeDispatch?.(entry.requestId);
  const receipt = await postOnce(command, entry);
  const attempt = await readBack(command, entry, async () => receipt);
  // A text in the provider's hands is as good as sent; one only in the service's is not.
  const handedOver = ['queued', 'sending'].includes(receipt.status) && receipt.providerSid;
  const failure = settle(command, entry, handedOver ? { _tag: 'Sent', message: receipt } : attempt);
  await command.refresh().catch(() => {});
  if (failure) throw failure;
}

/** Asks what became of an attempt by repeating it, which sends it if it never arrived. */
export async function checkSavedMessage(command: MessageCommand, requestId: string): Promise<void> {
  const entry = command.pending.find(command.identity) ?? { requestId, complete: () => {} };
  if (entry.requestId !== requestId) throw new MessageOutcomeUncertain(requestId);
  await withRetrySettlement(command.storage, requestId, () =>
    reconcile(command, entry, () => command.post(requestId)),
  );
}

/** Settles an attempt from its record. False when that attempt is not the open one. */
export async function settleSavedMessage(
  command: MessageCommand,
  requestId: string,
  message: MessageRecord,
): Promise<boolean> {
  const entry = command.pending.find(command.identity);
  if (entry?.requestId !== requestId) return false;
  await withRetrySettlement(command.storage, requestId, () =>
    reconcile(command, entry, async () => message),
  );
  return true;
}

async function postOnce(command: MessageCommand, entry: PendingCommand): Promise<MessageRecord> {
  try {
    return await command.post(entry.requestId);
  } catch (error) {
    // An ended session takes the account away; that is the news, not that the account changed.
    if (refusalOf(error).status !== 401) command.assertCurrent();
    if (!isDefinitelyUnsent(error)) throw new MessageOutcomeUncertain(entry.requestId);
    entry.complete();
    throw error;
  }
}

type Read = () => Promise<MessageRecord>;

async function reconcile(command: MessageCommand, entry: PendingCommand, read: Read) {
  const failure = settle(command, entry, await readBack(command, entry, read));
  if (failure) throw failure;
}

async function readBack(command: MessageCommand, entry: PendingCommand, read: Read) {
  const { requestId } = entry;
  const { lineId, recipient } = command.identity.message;
  const attempt = await readMessageAttempt({ requestId, lineId, recipient, read }).catch(
    (error: unknown) => {
      command.assertCurrent();
      const refused = error instanceof MessageReadbackError && error.reason === 'refused';
      if (!refused) throw new MessageOutcomeUncertain(requestId);
      entry.complete();
      throw error.cause;
    },
  );
  command.assertCurrent();
  return attempt;
}

/** Ends the entry when its outcome is known, and gives what the sender is to be told. */
function settle(
  { storage, identity }: MessageCommand,
  entry: PendingCommand,
  attempt: MessageAttempt,
): Error | undefined {
  switch (attempt._tag) {
    case 'Sent':
    case 'Delivered':
      entry.complete();
      return undefined;
    case 'Failed':
      storage.recordFailed(identity.message, entry.requestId, 'failed');
      entry.complete();
      return failureOf(attempt.message);
    case 'Unconfirmed':
      storage.recordFailed(identity.message, entry.requestId, 'unconfirmed');
      entry.complete();
      return new MessageFinalUncertain(entry.requestId);
    default:
      return new MessageOutcomeUncertain(entry.requestId);
  }
}
