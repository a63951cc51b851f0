import type { WorkspaceReadOutcome } from '@/data';
import type { WorkspaceSnapshot } from '@/domain';
import type { SourcePhase } from '../../session/personalWorkspaceSource';
import { emptyWorkspace } from '../../sync/workspaceState';
import { createNumberPurchaseChecks } from './numberPurchaseChecks';

const number = '+12025550100';
const withOrder: WorkspaceSnapshot = {
  ...emptyWorkspace,
  numberAcquisitions: [{ id: 'order', number, status: 'pending' }],
};

function unconfirmedPurchase() {
  const reads: ((outcome: WorkspaceReadOutcome, applied?: WorkspaceSnapshot) => void)[] = [];
  const phase: SourcePhase = {
    id: 'phase',
    accountId: 'maya',
    isActive: () => true,
    bindPublisher() {},
    getPublisher: () => ({
      refresh: async () => {},
      stop() {},
      readAfterCommand: (observe) => ({
        order: 1,
        requalify: (outcome) => outcome,
        result: new Promise((resolve) =>
          reads.push((outcome, applied) => {
            if (applied) observe?.(applied);
            resolve(outcome);
          }),
        ),
      }),
    }),
  };
  const purchases = createNumberPurchaseChecks();
  const host = {
    current: true,
    isCurrent: () => host.current,
    publish: () => purchases.publish(phase, 'maya'),
  };
  purchases.remember('maya', number);
  return {
    purchases,
    host,
    reads,
    check: () => purchases.check(host, phase, number),
    rows: () => purchases.presentation.getSnapshot().checks,
  };
}

test.each([
  [{ _tag: 'Accepted' }, 'Order status is still unconfirmed. Check again later.'],
  [{ _tag: 'Failed', cause: null }, 'Could not check the order. Check again.'],
  [{ _tag: 'Superseded' }, 'Order status is unconfirmed.'],
] as const)(
  'two taps share one read, and %j without the order settles nothing',
  async (read, message) => {
    const it = unconfirmedPurchase();
    const taps = [it.check(), it.check()];
    expect(it.rows()).toEqual([
      { number, checking: true, message: 'Order status is unconfirmed.' },
    ]);
    it.reads[0]!(read, emptyWorkspace);

    expect(await Promise.all(taps)).toEqual([read, read]);
    expect(it.reads).toHaveLength(1);
    expect(it.rows()).toEqual([{ number, checking: false, message }]);
  },
);

test('a read that shows the order settles it, in its own account alone', async () => {
  const it = unconfirmedPurchase();
  it.purchases.remember('jonas', number);
  const check = it.check();
  it.reads[0]!({ _tag: 'Accepted' }, withOrder);
  await check;

  expect(it.rows()).toEqual([]);
  expect(await it.check()).toEqual({ _tag: 'Superseded' });
  expect(it.purchases.unknownNumbers('jonas').has(number)).toBe(true);
});

test.each([
  ['the phase ended', 'Disposed'],
  ['the number was ordered again', 'Accepted'],
])('a read during which %s says nothing', async (_, _tag) => {
  const it = unconfirmedPurchase();
  const check = it.check();
  if (_tag === 'Disposed') it.host.current = false;
  else it.purchases.remember('maya', number);
  it.reads[0]!({ _tag: 'Accepted' }, withOrder);

  expect(await check).toEqual({ _tag });
  expect(it.rows()).toEqual([{ number, checking: false, message: 'Order status is unconfirmed.' }]);
});
