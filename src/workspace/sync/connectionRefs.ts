import {
  createSyncedWorkspace,
  WorkspaceHydrationGeneration,
  type SavedWorkspaceHandle,
  type SyncedWorkspace,
} from '@/data';

export type WorkspaceSource = 'cache' | 'network';

/** What hydration and the sync hand each other without anything being drawn for it. */
export type ConnectionRefs = {
  generation: WorkspaceHydrationGeneration;
  cacheWriter: SavedWorkspaceHandle | null;
  records: SyncedWorkspace;
  /** The sources whose first workspace has been reported. */
  trackedHydration: Set<WorkspaceSource>;
  startedAt: number;
};

export function createConnectionRefs(): ConnectionRefs {
  return {
    generation: new WorkspaceHydrationGeneration(),
    cacheWriter: null,
    records: createSyncedWorkspace(),
    trackedHydration: new Set(),
    startedAt: performance.now(),
  };
}
