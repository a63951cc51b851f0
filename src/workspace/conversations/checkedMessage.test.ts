/*
 * Pins down how a message that was sent is settled: as sent, as failed, or as uncertain, in which
 * case its attempt stays open and sending again must reuse the same request id. `commandAnswering`
 * builds a command in memory whose answers are scripted, and the tables run it through sending,
 * sending again and checking. The last test covers the note kept about retrying a failed message.
 */
import { createPendingCommands } from '@/data';
import type { MessageRecord } from '@/domain';
import {
  checkSavedMessage,
  sendCheckedMessage,
  settleSavedMessage,
  type MessageCommand,
} from './checkedMessage';
import { MessageOutcomeUncertain } from './messageErrors';
import { retryFailedMessage } from './messageRetries';
import { noMessageStorage, type MessageStorage, type RetryRecord } from './messageStorage';

const message = { lineId: 'line', recipient: '+12025550119', text: 'Hi', takeOver: false };
/**
 * Carries extra fields such as `status`, `code` or `unsent`, by which a refusal is told from an
 * outcome that is not known.
 */
const refusal = (fields: object) => Object.assign(new Error('Refused'), fields);

/**
 * Matches `message` in line, recipient and text, so that a row of a table differs only in the
 * fields it names.
 */
const record = (id: string, fields: Partial<MessageRecord>): MessageRecord => ({
  id,
  provider: 'telnyx',
  lineId: 'line',
  from: '+12025550143',
  to: message.recipient,
  text: 'Hi',
  incoming: false,
  status: 'sent',
  createdAt: 1,
  ...fields,
});

/**
 * Each post takes the next scripted answer: `push` returns the new length, so the first post gives
 * 1 and reads index 0. Request ids count up only when a new attempt begins, which makes reuse
 * visible in `posted`.
 */
function commandAnswering(...answers: (Partial<MessageRecord> | Error)[]) {
  let count = 0;
  const posted: string[] = [];
  const command: MessageCommand = {
    identity: { accountId: 'maya', kind: 'message', message },
    pending: createPendingCommands(() => `request-${(count += 1)}`),
    storage: { ...noMessageStorage, settleRetry: jest.fn() },
    // Reading again fails as well, so the verdict has to come from the answer to the post.
    refresh: () => Promise.reject(new Error('The read failed.')),
    assertCurrent: () => {},
    async post(requestId) {
      const answer = answers[posted.push(requestId) - 1]!;
      if (answer instanceof Error) throw answer;
      // The record takes the id of the request unless the answer names its own, as the row with
      // 'another' does to give an answer that belongs to something else.
      return record(requestId, answer);
    },
  };
  return { command, posted, isOpen: () => command.pending.find(command.identity) !== undefined };
}

/**
 * Turns the result into plain text for the tables. Errors are told apart by `name`, so 'Error'
 * means that the refusal was passed on as it was.
 */
const outcomeOf = (work: Promise<unknown>) =>
  work.then(
    () => 'sent',
    (error: Error) => error.name,
  );

// The last column is true exactly where the outcome is unknown. 'queued' with a `providerSid`
// counts as sent, without one it stays open; a 504 leaves it open, while a 401 closes it so that
// the next send is a new one.
test.each<[Partial<MessageRecord> | Error, string, boolean]>([
  [{ status: 'delivered' }, 'sent', false],
  [{ status: 'queued', providerSid: 'p' }, 'sent', false],
  [{ status: 'queued' }, 'MessageOutcomeUncertain', true],
  [{ status: 'dispatching', providerSid: 'p' }, 'MessageOutcomeUncertain', true],
  [{ id: 'another' }, 'MessageOutcomeUncertain', true],
  [{ status: 'uncertain', unconfirmedAt: 2 }, 'MessageFinalUncertain', false],
  [{ status: 'sending_failed' }, 'MessageDefinitelyFailed', false],
  [{ status: 'failed', errorCode: '40300' }, 'MessagePolicyBlocked', false],
  [refusal({ status: 504 }), 'MessageOutcomeUncertain', true],
  [refusal({ status: 401 }), 'Error', false],
  [refusal({ status: 409, code: 'thread_claimed' }), 'Error', false],
])('a send answered %j ends as %s, and stays open: %s', async (answer, outcome, open) => {
  const { command, isOpen } = commandAnswering(answer);
  expect([await outcomeOf(sendCheckedMessage(command)), isOpen()]).toEqual([outcome, open]);
});

// Reading back is stricter than the first send: 'queued' with a `providerSid` was enough there,
// but leaves the attempt open here.
test.each<[Partial<MessageRecord> | Error, string, boolean]>([
  [{ status: 'sent' }, 'sent', false],
  [{ status: 'queued', providerSid: 'p' }, 'MessageOutcomeUncertain', true],
  [refusal({ status: 422, unsent: true }), 'Error', false],
])('sending again reads the open attempt back: %j', async (answer, outcome, open) => {
  // The timeout answers the first send and leaves the attempt open; the row's answer then meets
  // the second.
  const { command, posted, isOpen } = commandAnswering(new Error('Timed out'), answer);
  await outcomeOf(sendCheckedMessage(command));
  expect([await outcomeOf(sendCheckedMessage(command)), isOpen()]).toEqual([outcome, open]);
  // The same id twice: the service can recognise the message and need not send it again.
  expect(posted).toEqual(['request-1', 'request-1']);
});

test('only the open attempt can be checked or settled, and only for the account it began in', async () => {
  const { command, posted, isOpen } = commandAnswering({ status: 'sent' });
  // Opens an attempt without posting it, so that `posted` stays empty unless a check wrongly goes
  // out.
  const { requestId } = command.pending.begin(command.identity);
  await expect(checkSavedMessage(command, 'other')).rejects.toBeInstanceOf(MessageOutcomeUncertain);
  expect(await settleSavedMessage(command, 'other', record('other', {}))).toBe(false);
  expect(posted).toEqual([]);

  const assertCurrent = () => {
    throw new Error('Your account changed.');
  };
  // The copy shares `pending` with the original, so `isOpen` below still looks at the attempt that
  // this check must leave alone.
  await expect(checkSavedMessage({ ...command, assertCurrent }, requestId)).rejects.toThrow(
    'changed',
  );
  expect(isOpen()).toBe(true);
  expect(await settleSavedMessage(command, requestId, record(requestId, {}))).toBe(true);
  expect(command.storage.settleRetry).toHaveBeenLastCalledWith(requestId, 'retried');
});

// The expected status is the note kept for the original message; undefined means it was removed,
// which allows another retry. An error 500 still counts as retried, whereas `unsent` without a
// code frees the message.
test.each<[Error | undefined, string | undefined]>([
  [undefined, 'retried'],
  [refusal({ status: 500 }), 'retried'],
  [refusal({ code: 'SMS_OPTED_OUT', unsent: true }), 'SMS_OPTED_OUT'],
  [refusal({ unsent: true }), undefined],
  [new MessageOutcomeUncertain('new'), 'pending'],
])('a retry that ends with %j is noted as %s', async (failure, status) => {
  const retries = new Map<string, RetryRecord>([
    ['old', { status: 'unconfirmed', requestId: 'x' }],
  ]);
  const storage: MessageStorage = {
    ...noMessageStorage,
    retryState: (id) => retries.get(id),
    recordRetry: (id, retry) => void retries.set(id, retry),
    removeRetry: (id) => void retries.delete(id),
  };
  // Reports its id before it fails, so the note can already point to the new attempt when the
  // outcome is decided.
  const send = jest.fn(async (onRequestId: (id: string) => void) => {
    onRequestId('new');
    if (failure) throw failure;
  });
  const retry = () => retryFailedMessage({ storage, recipient: '+1', originalId: 'old', send });
  // Compares by identity: a failure is passed on unchanged, and a success resolves to undefined
  // like the row's first column.
  expect(await retry().catch((error: unknown) => error)).toBe(failure);
  expect(retries.get('old')?.status).toBe(status);
  // A second retry calls `send` again only where the note was removed. With any of the statuses in
  // the table it stays at one call, although the 'unconfirmed' note at the start did not hold back
  // the first.
  await outcomeOf(retry());
  expect(send).toHaveBeenCalledTimes(status ? 1 : 2);
});
