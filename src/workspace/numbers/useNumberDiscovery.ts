import { useMemo } from 'react';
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
  const inDoubt = useMemo(() => withoutLines(checks, visibleData), [checks, visibleData]);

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

/** A number can become a line before anybody has checked on its order. */
function withoutLines(
  checks: readonly NumberPurchaseCheck[],
  data: WorkspaceSnapshot,
): readonly NumberPurchaseCheck[] {
  if (checks.length === 0) return checks;
  const working = positivelyObservedNumberPurchases({ ...data, numberAcquisitions: [] });
  const open = checks.filter(({ number }) => !working.has(number));
  return open.length > 0 ? open : emptyList;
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
