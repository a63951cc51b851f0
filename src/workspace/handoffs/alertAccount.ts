import type { AccountSummary } from '@/data';
import type { OwnerAlertTarget, WorkspaceSnapshot } from '@/domain';
import { firstFound } from '../shared-accounts/calls/findSharedActive';
import { readSharedWorkspace } from '../shared-accounts/source/sharedReads';

/** Somebody who has tapped an alert is waiting for its page. */
const SEARCH_MS = 5000;

/** Whether an account has the line or the call that an alert is about. */
export function holdsAlert(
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

/** An alert doesn't say whose it is, so every shared account is asked. Never fails. */
export function findAlertAccount(
  target: OwnerAlertTarget,
  accounts: readonly AccountSummary[],
): Promise<string | undefined> {
  const limit = AbortSignal.timeout(SEARCH_MS);
  const shared = accounts.filter(({ kind }) => kind !== 'personal');
  return firstFound(
    shared.map(async ({ id }) =>
      holdsAlert(await readSharedWorkspace(id, limit), target) ? id : undefined,
    ),
  );
}
