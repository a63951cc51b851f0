import type { WorkspaceHead } from '@/domain';
import type { SyncedRecord } from '../records/recordEntries';
import type { SyncedWorkspaceChange } from '../records/syncedWorkspace';
import type { RecordWrite } from './recordRows';

/** Gathers what a record set tells between two commits into one write. */
export function createPendingRecords() {
  let pending: SyncedWorkspaceChange | undefined;
  let records = new Map<string, SyncedRecord>();
  let writtenHead: WorkspaceHead | undefined;

  return {
    isEmpty: () => pending === undefined,

    mergeWrite(change: SyncedWorkspaceChange): void {
      // A replacement rewrites everything, so what waited before it needn't be written.
      const earlier = change.replace ? undefined : pending;
      if (!earlier) records = new Map();
      for (const record of change.changes) records.set(`${record.kind}\0${record.id}`, record);
      pending = {
        ...change,
        replace: (earlier ?? change).replace,
        head: change.head ?? earlier?.head,
      };
    },

    /** Only the changes when the file holds what they build on; else all that the set holds. */
    takeRecords(baseConfirmed: boolean): RecordWrite | undefined {
      if (!pending) return undefined;
      const { replace, cursor, head, boundary, held } = pending;
      const write = baseConfirmed
        ? {
            replace,
            cursor,
            head: head === writtenHead ? undefined : head,
            boundary,
            records: [...records.values()],
          }
        : { ...held(), replace: true };
      writtenHead = write.head ?? (baseConfirmed ? writtenHead : undefined);
      pending = undefined;
      records = new Map();
      return write;
    },
  };
}
