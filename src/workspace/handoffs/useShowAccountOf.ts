import { useCallback } from 'react';
import { type AccountSummary, useSharedWorkspaces, workspaceAccessDenied } from '@/data';
import { type ReadableStore, useLatest } from '@/state';
import type { VizezModel } from '../phone/vizezModel';
import { useVizezStore } from '../phone/VizezStateProvider';
import { finishSavesBeforeMove } from '../settings/unfinishedSaves';
import { holds, type Named } from './holds';
import { firstFound } from '../shared-accounts/calls/findSharedActive';
import { readSharedWorkspace } from '../shared-accounts/source/sharedReads';

/** Somebody who has tapped an alert or a link is waiting for its page. */
const SEARCH_MS = 5000;

/**
 * Gives the function that moves the app to the account which has what is named, if there is one. It
 * fails while that can't be told; `isWanted` says after the search whether it still counts.
 */
export function useShowAccountOf() {
  const { select, selectedId, settled, error, directory } = useSharedWorkspaces();
  const latest = useLatest({ selectedId, accounts: directory.workspaces });
  const phone = useVizezStore();
  // Where only Personal is listed, a read that failed doesn't mean that there are no others.
  const listed = directory.workspaces.length > 1 || (settled && !error);
  return useCallback(
    async (named: Named, isWanted: () => boolean): Promise<void> => {
      const { accounts } = latest.current;
      const known = () => knownOwner(phone.get(), latest.current.selectedId, named);
      if (!known() && !listed) throw new Error('The accounts are not known yet.');
      const owner =
        known() ?? (await unlessLearnt(phone, known, () => findAccount(named, accounts)));
      const moves = () => isWanted() && owner !== latest.current.selectedId;
      if (!owner || !moves()) return;
      await finishSavesBeforeMove();
      if (moves()) select(owner, 'answered');
    },
    [phone, listed, latest, select],
  );
}

/** The account shown, or else Personal, if this device knows that it has what is named. */
function knownOwner({ personal, ...shown }: VizezModel, shownId: string, named: Named) {
  if (holds(shown, named)) return shownId;
  return personal && holds(personal, named) ? personal.account.id : undefined;
}

/** What the phone hears meanwhile ends a search, which may be waiting for quite another account. */
async function unlessLearnt<Found>(
  phone: ReadableStore<VizezModel>,
  known: () => Found | undefined,
  search: () => Promise<Found | undefined>,
): Promise<Found | undefined> {
  let stop = () => {};
  const learnt = new Promise<Found>((resolve) => {
    stop = phone.subscribe(() => {
      const found = known();
      if (found) resolve(found);
    });
  });
  return Promise.race([learnt, search()]).finally(stop);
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
