import { useEffect, useEffectEvent, useMemo } from 'react';
import { positivelyObservedNumberPurchases, type WorkspaceSnapshot } from '@/domain';
import { useStore } from '@/state';
import { emptyList } from '../../sync/workspaceState';
import {
  nextLookIn,
  purchaseChecks,
  type NumberPurchaseCheck,
  type NumberPurchaseChecks,
  type OrderReader,
} from './numberPurchaseChecks';

type ShownAccount = Pick<OrderReader, 'accountId'> & {
  purchases: NumberPurchaseChecks;
  lease: OrderReader['lease'] | undefined;
  /** None while the service can't be asked. */
  reader(): OrderReader | undefined;
  inReach: boolean;
  data: Pick<WorkspaceSnapshot, 'lines' | 'numberAcquisitions'>;
  /** Numbers that the account has, though nobody uses them yet. */
  unused?: readonly { number: string }[];
};

/** The orders in doubt of an account. They are looked for until it is known what became of them. */
export function useOrdersInDoubt(shown: ShownAccount): readonly NumberPurchaseCheck[] {
  const { purchases, accountId, lease, inReach, data, unused } = shown;
  const orders = useStore(purchases.store, (all) => all[accountId]);
  // The news of an order or its line can come before anybody has checked on it.
  const known = useMemo(() => knownNumbers(data, unused), [data, unused]);
  useEffect(() => {
    if (orders?.some(({ number }) => known.has(number))) purchases.settle(accountId, known);
  }, [accountId, known, orders, purchases]);

  const checkAll = useEffectEvent(() => {
    for (const number of purchases.unknownNumbers(accountId)) {
      void purchases.check(shown.reader(), number);
    }
  });
  // A start, or a return into reach, is when the service can tell what became of a purchase.
  useEffect(() => {
    if (inReach) checkAll();
  }, [accountId, inReach, lease]);
  useEffect(() => {
    const wait = nextLookIn(orders);
    if (!inReach || wait === undefined) return undefined;
    const timer = setTimeout(checkAll, wait);
    return () => clearTimeout(timer);
  }, [inReach, orders]);

  return useMemo(() => {
    const open = lease && orders?.filter(({ number }) => !known.has(number));
    return open?.length ? purchaseChecks(open, lease) : emptyList;
  }, [known, lease, orders]);
}

/** Whatever a line's status, its number is bought: taken for missing, it would be bought again. */
export function knownNumbers(
  data: ShownAccount['data'],
  unused: ShownAccount['unused'] = [],
): ReadonlySet<string> {
  const known = positivelyObservedNumberPurchases(data);
  for (const { number } of [...data.lines, ...unused]) known.add(number);
  return known;
}
