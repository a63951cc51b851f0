/*
 * Follows a text from sending to settlement: when its outcome is due, what it looks like once the
 * wait is over, and how long it blocks a repeat of the same request. The sample text was created
 * at 0 and is still being dispatched, so times read as its age.
 */
import type { MessageRecord } from '../../messaging/messageRecord';
import {
  isSettledMessage,
  messageOutcomeDueAt,
  settleUnconfirmedMessage,
} from './messageSettlement';
import { blocksRepeatRequest } from './openRequest';

const minute = 60_000;
const text: MessageRecord = {
  id: 'request-1',
  provider: 'telnyx',
  lineId: 'line-1',
  from: '+12025550143',
  to: '+12025550123',
  text: 'On my way',
  incoming: false,
  status: 'dispatching',
  createdAt: 0,
};

test('a text without news is settled as unconfirmed after ten minutes', () => {
  expect(messageOutcomeDueAt(text)).toBe(10 * minute);
  expect(isSettledMessage(text)).toBe(false);

  const settled = settleUnconfirmedMessage(text, 10 * minute);
  expect(settled).toEqual({
    ...text,
    status: 'uncertain',
    unconfirmedAt: 10 * minute,
    error: 'The carrier never confirmed that this message was sent.',
  });
  // The status `uncertain` alone would still be open; it is `unconfirmedAt` that makes the text
  // settled and clears its due time.
  expect(isSettledMessage(settled)).toBe(true);
  expect(messageOutcomeDueAt(settled)).toBeUndefined();
  // A text with a `providerSid` was accepted by the carrier, so it gets no claim that sending was
  // never confirmed.
  expect(settleUnconfirmedMessage({ ...text, providerSid: 'sid' }, 1)).not.toHaveProperty('error');
});

test('texts that are on their way or came in have no outcome due', () => {
  expect(messageOutcomeDueAt({ ...text, status: 'sent' })).toBeUndefined();
  expect(messageOutcomeDueAt({ ...text, incoming: true })).toBeUndefined();
  expect(isSettledMessage({ ...text, status: 'received' })).toBe(true);
  // A sent text is neither awaited nor settled, since its final status can still come.
  expect(isSettledMessage({ ...text, status: 'sent' })).toBe(false);
});

// The block on a text ends exactly at 10 minutes, or earlier once it has a `providerSid` or was
// settled. A call has no such time limit and blocks for as long as its status is open, here even
// after 99 minutes.
test.each([
  ['message', {}, 9 * minute, true],
  ['message', {}, 10 * minute, false],
  ['message', { providerSid: 'sid' }, 0, false],
  ['message', { status: 'uncertain', unconfirmedAt: 1 }, 2, false],
  ['message', { status: 'failed' }, 0, false],
  ['call', {}, 99 * minute, true],
  ['call', { status: 'in-progress' }, 0, false],
])('a %s with %j after %d ms blocks its repetition: %s', (kind, fields, now, blocks) => {
  expect(blocksRepeatRequest(kind, { ...text, ...fields }, now)).toBe(blocks);
});
