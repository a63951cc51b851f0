import { syncCursorSequence, type SyncPage, type WorkspaceHead } from '@/domain';
import { shareStructure } from '@/state';
import { soundHead } from './soundRecords';

/** Taken just before a page is asked for, so that a late answer can be told from a current one. */
export type SyncReadToken = { cursor: string | undefined; headGeneration: number; order: number };

type HeadVersion = { headCursor?: string; headSeq?: number };

/** The head of a record set, which only ever moves forward. */
export function createHeldHead() {
  let head: WorkspaceHead | undefined;
  /** Outlasts a reset, so that the next head keeps the objects that haven't changed. */
  let lastHead: WorkspaceHead | undefined;
  let version: HeadVersion = {};
  let generation = 0;
  let lastReadOrder = 0;

  function hold(next: WorkspaceHead, nextVersion: HeadVersion): WorkspaceHead {
    version = nextVersion;
    return (head = lastHead = shareStructure(lastHead, next));
  }

  function isCurrent({ cursor, headSeq }: SyncPage, token: SyncReadToken | undefined): boolean {
    if (version.headSeq !== undefined) return headSeq !== undefined && headSeq >= version.headSeq;
    if (headSeq !== undefined) return true;
    if (token && (token.headGeneration !== generation || token.order < lastReadOrder)) return false;
    return syncCursorSequence(cursor) >= syncCursorSequence(version.headCursor);
  }

  return {
    current: () => head,
    version: () => version,
    generation: () => generation,

    /** Says whether the page's head was taken. */
    applyHead(page: SyncPage, token: SyncReadToken | undefined): boolean {
      const next = page.head && soundHead(page.head);
      if (!next || !isCurrent(page, token)) return false;
      hold(next, { headCursor: page.cursor, headSeq: page.headSeq });
      if (token) lastReadOrder = token.order;
      else generation += 1;
      return true;
    },

    restore(saved: WorkspaceHead, savedVersion: HeadVersion): WorkspaceHead {
      generation += 1;
      return hold(saved, savedVersion);
    },

    clear(): void {
      head = undefined;
      version = {};
      lastReadOrder = 0;
    },
  };
}
