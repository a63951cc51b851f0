/*
 * Checks how an order and a given time become the progress shown to its owner, and what a support
 * mail may carry. Each order is the draft fixture with a few fields changed, and the time is
 * passed in as milliseconds, so no result depends on the real clock. The history test feeds one
 * observation into the next, because the stage times build up that way.
 */
import type { PortOrder } from './portOrder';
import { portOrder } from './portOrder.fixture';
import { observePortProgress, portProgress } from './portProgress';
import { portSupportUrl } from './portSupport';

const minute = 60_000;
/**
 * The added Z fixes the text to UTC; without it Date.parse would read local time and the limits
 * would shift with the machine.
 */
const at = (text: string) => Date.parse(`2026-${text}Z`);
const friday = at('10-02T12:00');
const saturday = at('10-03T09:00');
const focAt = '2026-10-07T15:00:00Z';

// Friday 12:00 plus 48 business hours is 12 on Friday, 24 on Monday and 12 on Tuesday, hence
// 10-06T12:00. A Saturday start counts from Monday 00:00 and ends on Wednesday 00:00. The date row
// adds 1 ms because exactly one hour past the date is not late yet.
test.each<[Partial<PortOrder>, number]>([
  [{ status: 'submitted', stageChangedAt: friday }, at('10-06T12:00')],
  [{ status: 'in-process', stageChangedAt: saturday }, at('10-07T00:00')],
  [{ status: 'submitted', providerUpdatedAt: '2026-10-02T12:00:00Z' }, at('10-06T12:00')],
  [{ status: 'ported', stageChangedAt: saturday }, saturday + 30 * minute],
  [{ status: 'foc-date-confirmed', focAt }, at('10-07T16:00') + 1],
])('%j is delayed from %i on', (changes, from) => {
  const order = portOrder(changes);
  expect(portProgress(order, from - 1, false).delayed).toBe(false);
  expect(portProgress(order, from, false).delayed).toBe(true);
  // A removed line is never late, even at the moment that was late just before.
  expect(portProgress({ ...order, releasedAt: from }, from, false).delayed).toBe(false);
});

test('a confirmed date, or a line that works, is no delay', () => {
  const late = at('12-01T00:00');
  expect(portProgress(portOrder({ status: 'submitted', focAt }), late, false).delayed).toBe(false);
  const ready = portProgress(portOrder({ status: 'ported' }), late, true);
  expect(ready).toMatchObject({ delayed: false, waitingOn: 'No one', timing: 'Complete' });
  expect(ready.timeline.map(({ state }) => state)).toEqual([
    ...Array(5).fill('complete'),
    'current',
  ]);
});

// The failed row expects time 0 because the fixture has no stage or carrier time, which leaves
// createdAt.
test.each<[Partial<PortOrder>, object, boolean]>([
  [
    { status: 'creating', pendingCommandId: 'request-1' },
    {
      title: 'Confirming your last request',
      timing: 'Waiting for request confirmation',
      action: 'Nothing. Zandle is preparing this request. Check its status if it does not finish.',
    },
    false,
  ],
  [{ status: 'exception' }, { title: 'Fix your transfer', waitingOn: 'You' }, true],
  [{ status: 'failed' }, { title: 'Transfer stopped', waitingOn: 'You', at: 0 }, true],
  [{ status: 'cancelled' }, { title: 'Transfer canceled', waitingOn: 'No one' }, false],
  [
    { status: 'cancel-pending' },
    { title: 'Canceling your transfer', waitingOn: 'Your current carrier' },
    false,
  ],
])('%j stands at %j', (changes, current, attention) => {
  const progress = portProgress(portOrder(changes), 0, false);
  expect(progress.timeline.find(({ state }) => state === 'current')).toMatchObject(current);
  expect(progress.attention).toBe(attention);
});

test('a removed line leaves one entry of history', () => {
  const released = portOrder({ status: 'failed', releasedAt: 9 });
  expect(portProgress(released, 10, false)).toMatchObject({
    attention: false,
    waitingOn: 'No one',
    timeline: [{ title: 'Line removed', state: 'complete', at: 9 }],
  });
});

test('remembers when a transfer came to each stage', () => {
  const draft = portOrder({ createdAt: 5 });
  const seen = observePortProgress(draft, draft, 10);
  expect(seen).toMatchObject({ stageChangedAt: 5, history: [{ status: 'draft', at: 5 }] });
  const submitted = observePortProgress(seen, { ...draft, status: 'submitted' }, 20);
  expect(submitted).toMatchObject({
    stageChangedAt: 20,
    history: [
      { status: 'draft', at: 5 },
      { status: 'submitted', at: 20 },
    ],
  });
  const { timeline } = portProgress(submitted, 30, false);
  // No in-process report was seen, so the second stage counts as complete but has no time; the
  // three after "submitted" have none either.
  expect(timeline.map((entry) => entry.at)).toEqual([5, undefined, 20, ...Array(3)]);
});

test('a mail to support says which transfer it is, and nothing secret', () => {
  const url = portSupportUrl(
    portOrder({
      status: 'exception',
      reasons: [
        { code: 'PIN_MISMATCH', description: 'The PIN 1234 is wrong' },
        { code: 'ACCOUNT 77', description: '' },
        { code: 'LOA_MISSING', description: '' },
      ],
    }),
  );
  expect(url).toMatch(/^mailto:[^?]+@[^?]+\?subject=Number%20transfer%20port-1&body=Please%20help/);
  const body = new URL(url).searchParams.get('body')?.split('\n');
  expect(body).toHaveLength(10);
  // The plus sign survives only because the body is percent-encoded; a bare one would be read back
  // as a space.
  expect(body).toContain('Number: +14155550123');
  expect(body).toContain('Carrier: Not identified');
  // "ACCOUNT 77" is dropped as an unknown code, and the description holding the PIN is never
  // copied.
  expect(body).toContain('Reason codes: PIN_MISMATCH, LOA_MISSING');
});
