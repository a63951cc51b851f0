import { useLayoutEffect, useState, useSyncExternalStore } from 'react';
import type { VizezSession } from '../session/useVizezSession';
import {
  createLocalNumberDiscovery,
  type LocalNumberDiscovery,
} from './draft/localNumberDiscovery';
import {
  createNumberPurchaseChecks,
  type NumberPurchaseChecks,
  type PublishedPurchaseChecks,
} from './purchase/numberPurchaseChecks';

/** What the personal phone keeps about numbers. Only `presentation` and `pendingSync` ever change. */
export type NumberState = {
  local: LocalNumberDiscovery;
  purchases: NumberPurchaseChecks;
  presentation: PublishedPurchaseChecks;
  /** The choices saved on the device still wait to be accepted by the service. */
  pendingSync: boolean;
  setPendingSync(pending: boolean): void;
};

export function useNumberState({ account }: Pick<VizezSession, 'account'>): NumberState {
  const [local] = useState(createLocalNumberDiscovery);
  const [purchases] = useState(createNumberPurchaseChecks);
  const [pendingSync, setPendingSync] = useState(false);
  const { subscribe, getSnapshot } = purchases.presentation;
  const presentation = useSyncExternalStore(subscribe, getSnapshot);

  useLayoutEffect(() => local.keepAccount(account.id), [account.id, local]);

  return { local, purchases, presentation, pendingSync, setPendingSync };
}
