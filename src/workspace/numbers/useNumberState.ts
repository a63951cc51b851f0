import { useLayoutEffect, useState } from 'react';
import type { VizezSession } from '../session/useVizezSession';
import {
  createLocalNumberDiscovery,
  type LocalNumberDiscovery,
} from './draft/localNumberDiscovery';
import type { NumberPurchaseChecks } from './purchase/numberPurchaseChecks';

/** What the personal phone keeps about numbers. Only `pendingSync` ever changes. */
export type NumberState = {
  local: LocalNumberDiscovery;
  purchases: NumberPurchaseChecks;
  /** The choices saved on the device still wait to be accepted by the service. */
  pendingSync: boolean;
  setPendingSync(pending: boolean): void;
};

export function useNumberState(
  { account }: Pick<VizezSession, 'account'>,
  purchases: NumberPurchaseChecks,
): NumberState {
  const [local] = useState(createLocalNumberDiscovery);
  const [pendingSync, setPendingSync] = useState(false);

  useLayoutEffect(() => local.keepAccount(account.id), [account.id, local]);

  return { local, purchases, pendingSync, setPendingSync };
}
