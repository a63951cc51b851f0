/*
 * Pins down how one proven cell's setup state follows from the forwarding records on its owner's
 * lines. The table gives a single line one record and checks the state; the second test sets lines
 * against each other and leaves out those that can't count. Times are small numbers around 100,
 * the moment the cell was proven.
 */
import type { RedirectedNumber } from '../lines/redirectedNumber';
import type { RedirectTestView } from '../lines/redirectTestView';
import { cellSetupProgress } from './cellSetupProgress';

const cell = { id: 'request-1', number: '+14155550123', verifiedAt: 100 };

function line(id: string, entry: Partial<RedirectedNumber>, changes = {}) {
  const redirectedNumbers: RedirectedNumber[] = [
    {
      lineId: id,
      number: cell.number,
      label: 'Cell',
      addedAt: 1,
      learned: false,
      forwardTypes: [],
      ...entry,
    },
  ];
  return { id, number: '+14155550100', voice: true, inbound: true, redirectedNumbers, ...changes };
}

function tested(
  status: RedirectTestView['status'],
  changes: Partial<RedirectTestView> = {},
): Partial<RedirectedNumber> {
  // By default a test starts at 110 and ends at 120, after the proof at 100, so it counts unless a
  // case moves finishedAt back, as the one with 99 does.
  const times = { startedAt: 110, deadlineAt: 130, finishedAt: 120 };
  return { test: { id: 'test', status, message: '', ...times, ...changes } };
}

// Success at exactly 100 counts and at 99 doesn't. An answered or failed test outweighs a call
// received later, at 150, while an off-check has no say. Being turned off at 150 wins over a
// success at 150.
test.each<[string, Partial<RedirectedNumber>]>([
  ['untested', {}],
  ['works', { lastReceivedAt: 100 }],
  ['untested', { lastReceivedAt: 99, lastVerifiedAt: 99 }],
  ['works', tested('working')],
  ['attention', tested('working', { reason: 'other-condition' })],
  ['attention', { ...tested('answered'), lastReceivedAt: 150 }],
  ['attention', { ...tested('failed', { reason: 'transport' }), lastReceivedAt: 110 }],
  ['untested', tested('not-reaching', { finishedAt: 99 })],
  ['works', { ...tested('not-reaching', { purpose: 'off-check' }), lastReceivedAt: 150 }],
  ['works', { ...tested('interrupted'), lastVerifiedAt: 150 }],
  ['off', { ...tested('working'), lastReceivedAt: 150, turnedOffAt: 150 }],
  ['untested', { lastReceivedAt: 50, turnedOffAt: 60 }],
])('forwarding is %s for %j', (forwarding, entry) => {
  expect(cellSetupProgress(cell, [line('line-1', entry)])).toEqual({
    verified: true,
    redirected: forwarding === 'works',
    forwarding,
    lineId: 'line-1',
  });
});

test('speaks of the line where forwarding works, and of no line that takes no calls', () => {
  const failing = line('line-1', tested('failed'));
  const working = line('line-2', tested('working'));
  expect(cellSetupProgress(cell, [failing, working])).toMatchObject({
    forwarding: 'works',
    lineId: 'line-2',
  });
  const before = line('line-0', { lastReceivedAt: 110 });
  const since = line('line-4', { lastReceivedAt: 150 });
  expect(cellSetupProgress(cell, [before, since]).lineId).toBe('line-4');
  const off = line('line-5', { lastReceivedAt: 120, turnedOffAt: 130 });
  // Line-5 got a call at 120, later than line-0's at 110, so its being turned off at 130 is what
  // shows. The success at 150 on line-4 is later than all of these and wins below.
  expect(cellSetupProgress(cell, [before, off])).toMatchObject({
    forwarding: 'off',
    lineId: 'line-5',
  });
  expect(cellSetupProgress(cell, [since, off]).lineId).toBe('line-4');
  const outgoing = line('line-3', tested('working'), { inbound: false });
  expect(cellSetupProgress(cell, [outgoing])).toEqual({
    verified: true,
    redirected: false,
    forwarding: 'untested',
  });
  const unproven = { verified: false, redirected: false, forwarding: 'untested' };
  expect(cellSetupProgress({ ...cell, revokedAt: 101 }, [working])).toEqual(unproven);
  expect(cellSetupProgress(null, [working])).toEqual(unproven);
});
