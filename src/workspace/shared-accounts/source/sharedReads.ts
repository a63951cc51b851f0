import { request } from '@/api';
import { createBusyDeadlines, readSharedGroup, scopedPath } from '@/data';
import type { WorkspaceSnapshot } from '@/domain';
import { isAppActive, onForeground } from '@/platform/foreground';
import { createUseSharedWorkspaceSource } from './useSharedWorkspaceSource';

/** By account. One for the app, so that polls and calls all leave a busy service alone. */
export const busyAccounts = createBusyDeadlines();

export const foreground = { isActive: isAppActive, subscribe: onForeground };

export const useSharedWorkspaceSource = createUseSharedWorkspaceSource({
  busy: busyAccounts,
  foreground,
  load: readSharedWorkspace,
});

/** A whole workspace, past the source: also of an account that is not shown. */
export function readSharedWorkspace(
  groupId: string,
  signal = new AbortController().signal,
): Promise<WorkspaceSnapshot> {
  const read = (path: string, readSignal: AbortSignal) =>
    request(scopedPath(groupId, path), undefined, readSignal);
  return readSharedGroup(groupId, read, signal);
}
