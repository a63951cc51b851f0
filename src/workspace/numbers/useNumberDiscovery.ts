/*
 * Gathers what the personal phone shows about numbers from the visible workspace data, the
 * purchases in doubt and the pending mark, and joins the number actions to it.
 */
import { useMemo } from 'react';
import { emptyNumberDiscoveryDraft } from '@/domain';
import { emptyList } from '../sync/workspaceState';
import { numberActions } from './commands/numberActions';
import { usePendingDraftPush } from './draft/usePendingDraftPush';
import type { NumberContext } from './numberContext';
import { personalOrders } from './purchase/personalPurchases';
import { useOrdersInDoubt } from './purchase/useOrdersInDoubt';

/** The part of the personal phone that is about numbers: what it shows of them, and its actions. */
export function useNumberDiscovery(context: NumberContext) {
  const { numberAcquisitions, portOrders, numberDiscoveryDraft } = context.workspace.visibleData;
  // Memoized so that the draft stays the same object between renders, and effects that depend on
  // it don't run again for nothing.
  const draft = useMemo(
    () => numberDiscoveryDraft ?? emptyNumberDiscoveryDraft(),
    [numberDiscoveryDraft],
  );
  // Comes before the actions, which are handed this request so that they can start a sync of the
  // draft.
  const requestDraftSync = usePendingDraftPush(context);
  const numberPurchaseChecks = useOrdersInDoubt(personalOrders(context));

  return {
    ...numberActions(context, requestDraftSync),
    numberPurchaseChecks,
    numberAcquisitions: numberAcquisitions ?? emptyList,
    portOrders: portOrders ?? emptyList,
    numberDiscoveryDraft: draft,
    numberDraftPendingSync: context.numbers.pendingSync,
  };
}

export type NumberDiscovery = ReturnType<typeof useNumberDiscovery>;
