/*
 * Checks how `readMessageAttempt` turns the outcome of one read into a tagged result or an error.
 * A record that matches the request gets a tag from its status, no record gives `Missing`, and a
 * foreign record or a failed read rejects.
 */
import { LiveError } from '../calls/liveError';
import { readMessageAttempt } from './messageReadback';
import type { MessageRecord } from './messageRecord';
import { outgoing, peer } from './messageRecord.fixture';

/**
 * The request uses the id, line and recipient that `outgoing()` has by default, so a row fails the
 * identity check only through the fields it overrides.
 */
const readBack = (read: () => Promise<MessageRecord | undefined>) =>
  readMessageAttempt({ requestId: 'request-1', lineId: 'line-1', recipient: peer, read });

// An `unconfirmedAt` of 0 still counts as set, since the code compares with undefined. `received`
// matches none of the known outgoing states and falls through to `Unresolved`.
test.each([
  [{ status: 'dispatching' }, 'Sending'],
  [{ status: 'queued' }, 'Sending'],
  [{ status: 'sending' }, 'Sending'],
  [{ status: 'sent' }, 'Sent'],
  [{ status: 'delivered' }, 'Delivered'],
  [{ status: 'sending_failed' }, 'Failed'],
  [{ status: 'uncertain' }, 'Unresolved'],
  [{ status: 'uncertain', unconfirmedAt: 0 }, 'Unconfirmed'],
  [{ status: 'received' }, 'Unresolved'],
])('a text with %j is %s', async (fields, _tag) => {
  const message = outgoing(fields);
  expect(await readBack(async () => message)).toEqual({ _tag, message });
});

test('a text the service does not hold is missing', async () => {
  expect(await readBack(async () => undefined)).toEqual({ _tag: 'Missing' });
});

// The recipient is compared as an exact string: the same number without its +1 is already a
// mismatch.
test.each([{ id: 'request-2' }, { incoming: true }, { lineId: 'line-2' }, { to: '4155550199' }])(
  'a text with %j is not the one that was sent',
  async (fields) => {
    await expect(readBack(async () => outgoing(fields))).rejects.toMatchObject({
      reason: 'identity-mismatch',
      message: 'Message status does not match this conversation.',
    });
  },
);

// `refused` needs both `unsent: true` and a 4xx status other than 401.
test.each([
  [{ status: 409, unsent: true }, 'refused'],
  [{ status: 409 }, 'unavailable'],
  [{ status: 401, unsent: true }, 'unavailable'],
  [{ status: 503, unsent: true }, 'unavailable'],
])('a read that fails with %j says nothing about the text: %s', async (fields, reason) => {
  const cause = new LiveError({ message: 'No.', ...fields });
  await expect(readBack(() => Promise.reject(cause))).rejects.toMatchObject({
    reason,
    message: 'Message status could not be checked. Try again when connected.',
    cause,
  });
});
