import { useCallback } from 'react';
import { type AccountSummary, useSharedWorkspaces, workspaceAccessDenied } from '@/data';
import type { OwnerAlertTarget, WorkspaceSnapshot } from '@/domain';
import { useLatest } from '@/state';
import { useVizezStore } from '../phone/VizezStateProvider';
import { firstFound } from '../shared-accounts/calls/findSharedActive';
import { readSharedWorkspace } from '../shared-accounts/source/sharedReads';

/** Somebody who has tapped an alert is waiting for its page. */
const SEARCH_MS = 5000;

/**
 * Gives the function that moves the app to the account which an alert or a link is about, if there
 * is one. It fails while that can't be told; `isWanted` says after the search whether it still counts.
 */
export function useShowAccountOf() {
  const { select, settled, error, directory } = useSharedWorkspaces();
  const accounts = useLatest(directory.workspaces);
  const phone = useVizezStore();
  // Where only Personal is listed, a read that failed doesn't mean that there are no others.
  const listed = directory.workspaces.length > 1 || (settled && !error);
  return useCallback(
    async (target: OwnerAlertTarget, isWanted: () => boolean): Promise<void> => {
      const { personal, ...shown } = phone.get();
      if (target.kind === 'transfer' || holdsAlert(shown, target)) return;
      const isPersonal = personal && holdsAlert(personal, target);
      if (!isPersonal && !listed) throw new Error('The accounts are not known yet.');
      const owner = isPersonal
        ? personal.account.id
        : await findAlertAccount(target, accounts.current);
      if (owner && isWanted()) select(owner, 'answered');
    },
    [phone, listed, accounts, select],
  );
}

/** Whether an account has the line or the call that an alert is about. */
function holdsAlert(
  {
    lines,
    historicalLines = [],
    calls,
  }: Pick<WorkspaceSnapshot, 'lines' | 'historicalLines' | 'calls'>,
  target: OwnerAlertTarget,
): boolean {
  if (target.kind === 'conversation') {
    return [...lines, ...historicalLines].some(({ id }) => id === target.lineId);
  }
  return target.kind === 'call' && calls.some(({ id }) => id === target.id);
}

/** An alert doesn't say whose it is, so every shared account is asked. Fails when one that may have it can't be. */
async function findAlertAccount(
  target: OwnerAlertTarget,
  accounts: readonly AccountSummary[],
): Promise<string | undefined> {
  const limit = AbortSignal.timeout(SEARCH_MS);
  const failures: unknown[] = [];
  const searchIn = async ({ id }: AccountSummary) => {
    try {
      return holdsAlert(await readSharedWorkspace(id, limit), target) ? id : undefined;
    } catch (failure) {
      if (!workspaceAccessDenied(failure)) failures.push(failure);
      return undefined;
    }
  };
  const found = await firstFound(accounts.filter(({ kind }) => kind !== 'personal').map(searchIn));
  if (!found && failures.length > 0) throw failures[0];
  return found;
}
