import { request } from '@/api';
import { createBusyDeadlines, scopedPath, sharedGroupTransport, soundWorkspace } from '@/data';
import type { WorkspaceSnapshot } from '@/domain';
import { isAppActive, onForeground } from '@/platform/foreground';
import { createUseSharedWorkspaceSource } from './useSharedWorkspaceSource';

/** By account. One for the app, so that polls and calls all leave a busy service alone. */
export const busyAccounts = createBusyDeadlines();

export const foreground = { isActive: isAppActive, subscribe: onForeground };

export const useSharedWorkspaceSource = createUseSharedWorkspaceSource({
  busy: busyAccounts,
  foreground,
  load: (groupId, signal, membershipId) =>
    sharedGroupTransport(membershipId, (path, readSignal) =>
      request(scopedPath(groupId, path), undefined, readSignal),
    ).loadSnapshot(signal),
});

/** A whole workspace, past the source: also of an account that is not shown. */
export async function readSharedWorkspace(
  groupId: string,
  signal?: AbortSignal,
  guard?: () => void,
): Promise<WorkspaceSnapshot> {
  const answer = await request(scopedPath(groupId, '/v1/workspace'), undefined, signal, guard);
  const workspace = soundWorkspace(answer);
  if (!workspace) throw new Error('Could not load this account.');
  return workspace;
}
