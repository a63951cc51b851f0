import { haptics } from '@/platform/haptics';
import { useNumberPurchaseStatusAction, useVizezActions, useVizezShallow } from '@/workspace';

/** The account's numbers on their way from a purchase to a line. */
export function useOrderedNumbers() {
  const { lines, orders, checks } = useVizezShallow((vizez) => ({
    lines: vizez.lines,
    orders: vizez.numberAcquisitions,
    checks: vizez.numberPurchaseChecks,
  }));
  const missing = checks.filter((check) => check.missing);
  return {
    lines,
    // One that never arrived is no better than one that was refused.
    orders: [...orders, ...missing.map(({ number }) => ({ number, status: 'failed' as const }))],
    checks,
    unconfirmed: checks.filter((check) => !check.missing).map(({ number }) => number),
  };
}

/** Looks for the order of a purchase that got no answer. What it finds arrives with the orders. */
export function useOrderCheck(): (number: string) => void {
  const { checkNumberPurchaseStatus } = useVizezActions();
  const workspace = useVizezShallow(({ workspaceIdentity, workspaceActivation }) => ({
    workspaceIdentity,
    workspaceActivation,
  }));
  const check = useNumberPurchaseStatusAction({ ...workspace, checkNumberPurchaseStatus });
  return (number) => {
    haptics.select();
    void check(number);
  };
}
