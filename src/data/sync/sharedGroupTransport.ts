import { createSyncedWorkspace } from '../records/syncedWorkspace';
import {
  createIncrementalWorkspaceTransport,
  type IncrementalWorkspaceTransport,
  type WorkspaceRead,
} from './incrementalTransport';

const transports = new Map<string, IncrementalWorkspaceTransport>();

/**
 * One transport for each membership, bound to the first `read` given, so that a poll asks only for
 * what is new. Nothing of a shared account is saved on the device.
 */
export function sharedGroupTransport(
  membershipId: string,
  read: WorkspaceRead,
): IncrementalWorkspaceTransport {
  const transport =
    transports.get(membershipId) ??
    createIncrementalWorkspaceTransport(createSyncedWorkspace(), read);
  transports.set(membershipId, transport);
  return transport;
}

export function forgetSharedGroupReads(): void {
  transports.clear();
}
