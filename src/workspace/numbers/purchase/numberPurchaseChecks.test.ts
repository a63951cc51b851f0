/*
 * Exercises the record of purchases in doubt with a fake clock and reads that each test answers by
 * hand. A started check leaves its resolver in `reads`, so a test can change the lease, the clock
 * or the order while the read is open. Results are checked both as the outcome of the promise and
 * as the rows for a screen.
 */
import type { WorkspaceReadOutcome } from '@/data';
import { createNumberPurchaseChecks, purchaseChecks } from './numberPurchaseChecks';

const number = '+12025550100';
const other = '+12025550101';
const sentAt = Date.parse('2026-03-04T15:00:00Z');
/**
 * One minute after sending; only a read begun later than this can declare the order missing.
 */
const until = sentAt + 60_000;

type Read = { outcome: WorkspaceReadOutcome; known?: ReadonlySet<string> };

beforeEach(() => void jest.useFakeTimers({ now: sentAt }));
afterEach(() => void jest.useRealTimers());

function unconfirmedPurchase() {
  const reads: ((read: Read) => void)[] = [];
  const purchases = createNumberPurchaseChecks();
  // Setting `current` to false ends the lease while the object stays the same, which matters
  // because leases are compared by identity.
  const lease = { current: true, isCurrent: () => lease.current };
  // `check` calls this before it returns, so the resolver can be used at once, without awaiting
  // anything.
  const read = () => new Promise<Read>((resolve) => reads.push(resolve));
  purchases.remember('maya', { number, until });
  return {
    purchases,
    lease,
    reads,
    check: () => purchases.check({ accountId: 'maya', lease, read }, number),
    rows: () => purchaseChecks(purchases.store.get().maya, lease),
  };
}

test.each([
  [{ _tag: 'Accepted' }, 'Order status is still unconfirmed. Check again later.'],
  [{ _tag: 'Failed', cause: null }, 'Could not check the order. Check again.'],
  [{ _tag: 'Superseded' }, 'Order status is unconfirmed.'],
] as const)(
  'two taps share one read, and %j without the order settles nothing',
  async (outcome, message) => {
    const it = unconfirmedPurchase();
    // The second call finds a check running under the same lease and gets its promise.
    const taps = [it.check(), it.check()];
    expect(it.rows()).toEqual([
      { number, checking: true, message: 'Order status is unconfirmed.' },
    ]);
    it.reads[0]!({ outcome, known: new Set([other]) });

    expect(await Promise.all(taps)).toEqual([outcome, outcome]);
    expect(it.reads).toHaveLength(1);
    expect(it.rows()).toEqual([{ number, checking: false, message }]);
  },
);

test('a read that shows the order settles it, in its own account alone', async () => {
  const it = unconfirmedPurchase();
  it.purchases.remember('jonas', { number, until });
  const check = it.check();
  it.reads[0]!({ outcome: { _tag: 'Accepted' }, known: new Set([number]) });
  await check;

  expect(it.rows()).toEqual([]);
  // With the order gone there is nothing to look for, so this resolves without a read.
  expect(await it.check()).toEqual({ _tag: 'Superseded' });
  expect(it.purchases.unknownNumbers('jonas').has(number)).toBe(true);
});

test.each([
  ['the phase ended', 'Disposed'],
  ['the number was ordered again', 'Accepted'],
])('a read during which %s says nothing', async (_, _tag) => {
  const it = unconfirmedPurchase();
  const check = it.check();
  if (_tag === 'Disposed') it.lease.current = false;
  else it.purchases.remember('maya', { number, until });
  it.reads[0]!({ outcome: { _tag: 'Accepted' }, known: new Set([number]) });

  expect(await check).toEqual({ _tag });
  // The order stays although the read showed it. An ended lease turns the outcome into Disposed,
  // which has no message of its own; a new `remember` drops the check that the read belonged to.
  expect(it.rows()).toEqual([{ number, checking: false, message: 'Order status is unconfirmed.' }]);
});

test('an order is given up only by a read that began when it could not arrive any more', async () => {
  const it = unconfirmedPurchase();
  const early = it.check();
  // The clock passes `until` while the first read is open. That read began at `sentAt`, so it
  // can't give the order up; the next begins 1 ms after `until` and can.
  jest.setSystemTime(until + 1);
  it.reads[0]!({ outcome: { _tag: 'Accepted' } });
  await early;
  expect([...it.purchases.unknownNumbers('maya')]).toEqual([number]);

  const late = it.check();
  it.reads[1]!({ outcome: { _tag: 'Accepted' } });
  await late;
  expect([...it.purchases.unknownNumbers('maya')]).toEqual([]);
  // A missing order is no longer in doubt but keeps its row until `forgetMissing`.
  expect(it.rows()).toMatchObject([{ number, missing: true }]);
  it.purchases.forgetMissing('maya');
  expect(it.rows()).toEqual([]);
});
