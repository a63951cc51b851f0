/*
 * Checks that giving up a line moves a number's record to it only if forwarding to it has
 * succeeded.
 */
import type { RedirectedNumber } from '@/domain';
import { changeCodes, codesKey, forwardCodes, noteForwardedTo } from './codesOfNumbers';

const number = '+14155550121';
const times = { startedAt: 2, deadlineAt: 4, finishedAt: 3 };
const voicemail = { id: 'test', status: 'answered', reason: 'voicemail', message: '' } as const;

test.each<[string, Partial<RedirectedNumber>]>([
  ['a', { test: { ...voicemail, ...times } }],
  ['a', { lastFailedAt: 3 }],
  ['b', { lastReceivedAt: 3 }],
])('calls go to line %s after line b with %j was given up', async (id, heard) => {
  // The cases share one number, so each first writes line a, since 1, over what the last one left.
  // A voicemail answer or a failure at 3 leaves a in place; a call received at 3 brings in b.
  const sentTo = { id: 'a', number: '+12025550143', since: 1 };
  await changeCodes(number, () => ({ changedAt: 1, line: sentTo, everyCall: null }));
  const source = { lineId: 'b', number, label: 'Cell', addedAt: 1, learned: false, ...heard };
  await noteForwardedTo({ id: 'b', number: '+442079460321' }, [{ forwardTypes: [], ...source }]);
  expect(forwardCodes.table.get().get(codesKey(number))).toMatchObject({ line: { id } });
});
