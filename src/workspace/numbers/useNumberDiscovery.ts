import { useEffect, useEffectEvent, useMemo } from 'react';
import {
  emptyNumberDiscoveryDraft,
  positivelyObservedNumberPurchases,
  type WorkspaceSnapshot,
} from '@/domain';
import { emptyList } from '../sync/workspaceState';
import { numberActions } from './commands/numberActions';
import { usePendingDraftPush } from './draft/usePendingDraftPush';
import type { NumberContext } from './numberContext';
import type { NumberPurchaseCheck } from './purchase/numberPurchaseChecks';
import { checkNumberPurchaseStatus } from './purchase/purchaseNumber';

/** The part of the personal phone that is about numbers: what it shows of them, and its actions. */
export function useNumberDiscovery(context: NumberContext) {
  const { numberAcquisitions, portOrders, numberDiscoveryDraft } = context.workspace.visibleData;
  const draft = useMemo(
    () => numberDiscoveryDraft ?? emptyNumberDiscoveryDraft(),
    [numberDiscoveryDraft],
  );
  const requestDraftSync = usePendingDraftPush(context);
  const { visibleData } = context.workspace;
  const checks = shownPurchaseChecks(context);
  const inDoubt = useMemo(() => withoutSettled(checks, visibleData), [checks, visibleData]);
  useChecksOnceInReach(context);

  return {
    ...numberActions(context, requestDraftSync),
    numberPurchaseChecks: inDoubt,
    numberAcquisitions: numberAcquisitions ?? emptyList,
    portOrders: portOrders ?? emptyList,
    numberDiscoveryDraft: draft,
    numberDraftPendingSync: context.numbers.pendingSync,
  };
}

export type NumberDiscovery = ReturnType<typeof useNumberDiscovery>;

/** The news of an order or its line can come before anybody has checked on it. */
function withoutSettled(
  checks: readonly NumberPurchaseCheck[],
  data: WorkspaceSnapshot,
): readonly NumberPurchaseCheck[] {
  if (checks.length === 0) return checks;
  const settled = positivelyObservedNumberPurchases(data);
  const open = checks.filter(({ number }) => !settled.has(number));
  return open.length > 0 ? open : emptyList;
}

/** A start, or a return into reach, is when the service can tell what became of a purchase. */
function useChecksOnceInReach(context: NumberContext): void {
  const { source, workspace, session, numbers } = context;
  const inReach = workspace.reachable === true && workspace.dataProvenance === 'network';
  const checkAll = useEffectEvent(() => {
    for (const number of numbers.purchases.unknownNumbers(session.account.id)) {
      void checkNumberPurchaseStatus(context, number);
    }
  });
  useEffect(() => {
    if (inReach) checkAll();
  }, [inReach, source.committed]);
}

function shownPurchaseChecks({
  session,
  source,
  numbers,
}: NumberContext): readonly NumberPurchaseCheck[] {
  const { owner, phase, checks } = numbers.presentation;
  const isShown =
    session.accountHydrated &&
    session.serverAuthorized &&
    owner === session.account.id &&
    phase === source.committed;
  return isShown && checks.length > 0 ? checks : emptyList;
}
