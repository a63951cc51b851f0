/*
 * Checks that of the numbers redirected to someone's lines, only those that may still forward
 * calls there are listed.
 */
import type { RedirectedNumber, WorkspaceLine } from '@/domain';
import { work } from '../records.fixture';
import { mayForwardTo } from './forwardingLeft';

test('whoever gives up their lines is told only of numbers that may still forward there', () => {
  const source = (lineId: string, number: string, heard: Partial<RedirectedNumber> = {}) => ({
    lineId,
    number,
    label: 'Cell',
    addedAt: 1,
    learned: false,
    forwardTypes: [],
    ...heard,
  });
  // All three were last heard on the first line at 5. `off` is left out because the second line
  // saw it turned off later, at 9, and `moved` because it is itself the number of a line, so only
  // `cell` remains.
  const [cell, off, moved] = ['+14155550121', '+14155550122', '+14155550123'];
  const line = { ...work, voice: true, sms: true, inbound: true };
  const lines: WorkspaceLine[] = [
    {
      ...line,
      redirectedNumbers: [
        source(work.id, cell, { lastReceivedAt: 5 }),
        source(work.id, off, { lastReceivedAt: 5 }),
        source(work.id, moved, { lastReceivedAt: 5 }),
      ],
    },
    // One code turns it off for every line.
    {
      ...line,
      id: 'moved',
      number: moved,
      redirectedNumbers: [source('moved', off, { turnedOffAt: 9 })],
    },
  ];
  expect(mayForwardTo(lines).map(({ number }) => number)).toEqual([cell]);
});
