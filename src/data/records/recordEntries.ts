import type { CarrierSyncRecord, SyncChange, SyncKind, SyncValue } from '@/domain';
import { shareStructure } from '@/state';
import { readAdvisoryContext } from './channelContexts';
import { createRecordList } from './recordList';
import { recordId } from './recordKinds';
import type { SavedVersion } from './savedSyncState';
import { soundRecord } from './soundRecords';

/** One version of one record, with its channel context decoded. */
export type SyncedRecord = SyncChange & { channelRecord?: CarrierSyncRecord };

/** A deleted record stays as an entry, so that older changes of it are still refused. */
type Entry = { seq: number; value: SyncValue | null; channelContext?: CarrierSyncRecord };

export type RecordEntries = ReturnType<typeof createRecordEntries>;

/** The records of one kind, each with the sequence number of its latest change. */
export function createRecordEntries(kind: SyncKind) {
  let entries = new Map<string, Entry>();
  /** What was held before the records were replaced: those that come again keep their objects. */
  let carried: ReadonlyMap<string, Entry> | undefined;
  const ordered = createRecordList(kind, () => {
    const values: SyncValue[] = [];
    entries.forEach(({ value }) => value && values.push(value));
    return values;
  });

  function startOver(): void {
    carried = entries;
    entries = new Map();
    ordered.startOver();
  }

  return {
    list: ordered.current,
    startOver,

    dropCarried(): void {
      carried = undefined;
    },

    /**
     * Gives the change as it was kept, or nothing when a later one is held. One that can't be drawn is
     * kept as older than it is: a build that can draw it takes the same version again.
     */
    applyChange(change: SyncChange): SyncedRecord | undefined {
      const { id } = change;
      const held = entries.get(id);
      if (held && held.seq >= change.seq) return undefined;
      const earlier = carried?.get(id);
      // One that can't be drawn is gone until it comes corrected; its last version may be long untrue.
      const sound = change.value && (soundRecord(kind, change.value) ?? null);
      const seq = change.value && !sound ? change.seq - 1 : change.seq;
      const value = shareStructure((held ?? earlier)?.value, sound);
      const sent = readAdvisoryContext(change.channelRecord);
      const known = held?.channelContext ?? earlier?.channelContext;
      const channelContext = value === null ? undefined : sent?.kind === kind ? sent : known;
      entries.set(id, { seq, value, channelContext });
      ordered.note(held?.value, value);
      return { kind, id, seq, value, channelRecord: channelContext };
    },

    restore(values: readonly SyncValue[], seq: number): void {
      startOver();
      for (const value of values) {
        const id = recordId(kind, value);
        if (id === undefined) continue;
        entries.set(id, {
          seq,
          value: shareStructure(carried?.get(id)?.value, value),
          channelContext: undefined,
        });
      }
      carried = undefined;
    },

    /** Follows `restore`, before the list is asked for. */
    restoreVersion({ id, seq, deleted, channelContext }: SavedVersion): void {
      const entry = entries.get(id);
      if (deleted) {
        entries.set(id, { seq, value: null });
      } else if (entry) {
        entry.seq = seq;
        entry.channelContext = readAdvisoryContext(channelContext);
      }
    },

    records: (): SyncedRecord[] =>
      Array.from(entries, ([id, { seq, value, channelContext }]) => {
        return { kind, id, seq, value, channelRecord: channelContext };
      }),
  };
}
