import { useCallback } from 'react';
import { type AccountSummary, useSharedWorkspaces, workspaceAccessDenied } from '@/data';
import type { WorkspaceSnapshot } from '@/domain';
import { useLatest } from '@/state';
import { useVizezStore } from '../phone/VizezStateProvider';
import { firstFound } from '../shared-accounts/calls/findSharedActive';
import { readSharedWorkspace } from '../shared-accounts/source/sharedReads';

/** Somebody who has tapped an alert or a link is waiting for its page. */
const SEARCH_MS = 5000;

/** What an alert or a link names, without saying whose it is. */
export type Named = { lineId?: string; callId?: string };

/**
 * Gives the function that moves the app to the account which has what is named, if there is one. It
 * fails while that can't be told; `isWanted` says after the search whether it still counts.
 */
export function useShowAccountOf() {
  const { select, settled, error, directory } = useSharedWorkspaces();
  const accounts = useLatest(directory.workspaces);
  const phone = useVizezStore();
  // Where only Personal is listed, a read that failed doesn't mean that there are no others.
  const listed = directory.workspaces.length > 1 || (settled && !error);
  return useCallback(
    async (named: Named, isWanted: () => boolean): Promise<void> => {
      const { personal, ...shown } = phone.get();
      if (holds(shown, named)) return;
      const isPersonal = personal && holds(personal, named);
      if (!isPersonal && !listed) throw new Error('The accounts are not known yet.');
      const owner = isPersonal ? personal.account.id : await findAccount(named, accounts.current);
      if (owner && isWanted()) select(owner, 'answered');
    },
    [phone, listed, accounts, select],
  );
}

/** Whether an account has it. */
export function holds(
  {
    lines,
    historicalLines = [],
    calls,
  }: Pick<WorkspaceSnapshot, 'lines' | 'historicalLines' | 'calls'>,
  { lineId, callId }: Named,
): boolean {
  const isIn = (records: readonly { id: string }[], wanted?: string) =>
    wanted !== undefined && records.some(({ id }) => id === wanted);
  return isIn(lines, lineId) || isIn(historicalLines, lineId) || isIn(calls, callId);
}

/** Asks every shared account, and fails when one that may have it can't be asked. */
async function findAccount(
  named: Named,
  accounts: readonly AccountSummary[],
): Promise<string | undefined> {
  const limit = AbortSignal.timeout(SEARCH_MS);
  const failures: unknown[] = [];
  const searchIn = async ({ id }: AccountSummary) => {
    try {
      return holds(await readSharedWorkspace(id, limit), named) ? id : undefined;
    } catch (failure) {
      if (!workspaceAccessDenied(failure)) failures.push(failure);
      return undefined;
    }
  };
  const found = await firstFound(accounts.filter(({ kind }) => kind !== 'personal').map(searchIn));
  if (!found && failures.length > 0) throw failures[0];
  return found;
}
