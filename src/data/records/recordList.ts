import type { SyncKind, SyncValue } from '@/domain';
import { shallowEqual } from '@/state';
import { inListOrder, listRank } from './recordKinds';

/** Each edit searches the list, so beyond this many it is quicker to sort anew. */
const MOST_EDITS = 64;

/** `before` is undefined for an id that is new, and either is null for a deleted record. */
type Edit = { before: SyncValue | null | undefined; after: SyncValue | null };

/** The records of one kind in the order they are shown, mended in place when few have changed. */
export function createRecordList(kind: SyncKind, allValues: () => readonly SyncValue[]) {
  let list: readonly SyncValue[] = [];
  /** What changed since the list was made; nothing when it must be made anew. */
  let edits: Edit[] | undefined;

  /** Records of one rank stand in the order their ids came, which only all entries together tell. */
  function keepsPlace({ before, after }: Edit): boolean {
    if (before === undefined || after === null) return true;
    return before !== null && listRank(kind, before) === listRank(kind, after);
  }

  function edited(changes: readonly Edit[]): readonly SyncValue[] {
    const next = list.slice();
    for (const { before, after } of changes) {
      if (before && after) next[next.indexOf(before)] = after;
      else if (before) next.splice(next.indexOf(before), 1);
      else if (after) next.splice(placeBehind(next, listRank(kind, after)), 0, after);
    }
    return next;
  }

  function placeBehind(values: readonly SyncValue[], rank: number): number {
    let low = 0;
    let high = values.length;
    while (low < high) {
      const middle = (low + high) >> 1;
      if (listRank(kind, values[middle]!) <= rank) low = middle + 1;
      else high = middle;
    }
    return low;
  }

  return {
    note(before: Edit['before'], after: Edit['after']): void {
      if (!edits || before === after) return;
      const edit = { before, after };
      if (edits.length < MOST_EDITS && keepsPlace(edit)) edits.push(edit);
      else edits = undefined;
    },
    startOver(): void {
      edits = undefined;
    },
    /** The same object for as long as it holds the same records. */
    current(): readonly SyncValue[] {
      if (edits?.length === 0) return list;
      const next = edits ? edited(edits) : inListOrder(kind, allValues());
      if (!shallowEqual(next, list)) list = next;
      edits = [];
      return list;
    },
  };
}
