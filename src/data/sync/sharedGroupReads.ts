import type { WorkspaceSnapshot } from '@/domain';
import { createSyncedWorkspace } from '../records/syncedWorkspace';
import {
  createIncrementalWorkspaceTransport,
  type IncrementalWorkspaceTransport,
  type WorkspaceRead,
} from './incrementalTransport';

type Group = { transport: IncrementalWorkspaceTransport; membershipId?: string };

/** By account: a ring doesn't say as which of its members one is called. */
const groups = new Map<string, Group>();

/**
 * Reads a shared account as it is now, of which only what is new has to come. The first `read` given
 * for an account is used for all. Nothing of a shared account is saved on the device.
 */
export async function readSharedGroup(
  groupId: string,
  read: WorkspaceRead,
  signal: AbortSignal,
): Promise<WorkspaceSnapshot> {
  const group = groups.get(groupId) ?? {
    transport: createIncrementalWorkspaceTransport(createSyncedWorkspace(), read),
  };
  groups.set(groupId, group);
  const workspace = await group.transport.loadSnapshot(signal);
  group.membershipId ??= workspace.membershipId;
  if (workspace.membershipId === group.membershipId) return workspace;
  // Whoever has left and come back may see other calls and texts than before.
  if (groups.get(groupId) === group) groups.delete(groupId);
  return readSharedGroup(groupId, read, signal);
}

export function forgetSharedGroupReads(): void {
  groups.clear();
}
