import {
  earlierSyncCursor,
  isPlainObject,
  type SyncChange,
  syncCursorEpoch,
  syncCursorSequence,
  type SyncKind,
  syncKinds,
  type SyncPage,
  type WorkspaceHead,
  type WorkspaceSnapshot,
} from '@/domain';
import { buildSettings } from '@/platform/buildSettings';
import { shallowEqual } from '@/state';
import { createHeldHead, type SyncReadToken } from './heldHead';
import { createRecordEntries, type RecordEntries, type SyncedRecord } from './recordEntries';
import { joinWorkspace, splitWorkspace } from './recordKinds';
import {
  boundaryOfCursor,
  namesVersion,
  type SavedSyncState,
  type SyncBoundary,
} from './savedSyncState';

export type SyncedRecords = {
  head: WorkspaceHead | undefined;
  cursor: string | undefined;
  boundary: SyncBoundary;
  /** Deleted ones too. */
  records: SyncedRecord[];
};

export type SyncedWorkspaceChange = Omit<SyncedRecords, 'records'> & {
  /** What was held before is gone. */
  replace: boolean;
  changes: readonly SyncedRecord[];
  held(): SyncedRecords;
};

/** One workspace as the service pages it: records with their sequence numbers, and a head. */
export type SyncedWorkspace = {
  cursor(): string | undefined;
  snapshot(): SyncedRecords;
  /** From where to read again what an earlier build had to leave out, if there was anything. */
  missedCursor(): string | undefined;
  /** To be taken just before a page is asked for, and handed to `apply` with it. */
  request(from?: string): SyncReadToken;
  savedState(): SavedSyncState;
  /** Takes up what the device saved. The listener isn't told. */
  hydrate(workspace: WorkspaceSnapshot, cursor?: string, state?: SavedSyncState): WorkspaceSnapshot;
  replaceAll(workspace: WorkspaceSnapshot): void;
  /** Says whether the page changed the records or the head. Pages of the stream have no token. */
  apply(page: SyncPage, token?: SyncReadToken): boolean;
  /** Nothing while no head is held. Whatever hasn't changed is the same object as before. */
  workspace(): WorkspaceSnapshot | undefined;
};

export function createSyncedWorkspace(
  listener?: (change: SyncedWorkspaceChange) => void,
): SyncedWorkspace {
  const entries: Record<SyncKind, RecordEntries> = {
    call: createRecordEntries('call'),
    message: createRecordEntries('message'),
    contact: createRecordEntries('contact'),
    'call-follow-up': createRecordEntries('call-follow-up'),
    'conversation-read': createRecordEntries('conversation-read'),
  };
  const head = createHeldHead();
  let cursor: string | undefined;
  let baselineSeq = 0;
  let retiredEpochs: readonly string[] = [];
  let unread: SyncBoundary['unread'];
  let missedAfter: number | undefined;
  let tokens = 0;
  let assembled: WorkspaceSnapshot | undefined;

  const boundary = (): SyncBoundary => ({
    ...head.version(),
    baselineSeq,
    retiredEpochs,
    unread,
    missedAfter,
  });
  const records = () => syncKinds.flatMap((kind) => entries[kind].records());
  const position = () => ({ head: head.current(), cursor, boundary: boundary() });
  const snapshot = (): SyncedRecords => ({ ...position(), records: records() });

  /** Lists are put in order only when they are asked for, not after each page of a long run. */
  function assemble(heldHead: WorkspaceHead): WorkspaceSnapshot {
    const next = joinWorkspace(heldHead, (kind) => entries[kind].list());
    return (assembled = assembled && shallowEqual(assembled, next) ? assembled : next);
  }

  function beginPage(page: SyncPage, token?: SyncReadToken): 'refused' | 'follows' | 'replaces' {
    const heldEpoch = syncCursorEpoch(cursor);
    const epoch = syncCursorEpoch(page.cursor);
    if (heldEpoch !== undefined && epoch === heldEpoch) {
      if (syncCursorSequence(page.cursor) > syncCursorSequence(cursor)) cursor = page.cursor;
      return 'follows';
    }
    if (heldEpoch !== undefined) {
      const isRetired = epoch !== undefined && retiredEpochs.includes(epoch);
      const isLate = token !== undefined && syncCursorEpoch(token.cursor) !== heldEpoch;
      if (!page.reset || isRetired || isLate) return 'refused';
      retiredEpochs = [...retiredEpochs, heldEpoch];
    }
    cursor = page.cursor;
    if (!page.reset) return 'follows';
    for (const kind of syncKinds) entries[kind].startOver();
    baselineSeq = 0;
    unread = undefined;
    missedAfter = undefined;
    head.clear();
    return 'replaces';
  }

  /** `after` is the sequence number that they follow. */
  function applyChanges(changes: readonly SyncChange[], after: number): SyncedRecord[] {
    const accepted: SyncedRecord[] = [];
    for (const change of changes) {
      const isKnown = isWellFormed(change);
      if (isKnown && change.seq <= baselineSeq) continue;
      const kept = isKnown ? entries[change.kind].applyChange(change) : undefined;
      if (kept) accepted.push(kept);
      if (!isKnown || (kept && kept.seq < change.seq))
        unread = { after: Math.min(unread?.after ?? after, after), by: thisBuild() };
    }
    return accepted;
  }

  function restore(workspace: WorkspaceSnapshot, savedCursor?: string, saved?: SavedSyncState) {
    const parts = splitWorkspace(workspace);
    const state = saved ?? { ...boundaryOfCursor(savedCursor), versions: [] };
    ({ baselineSeq, retiredEpochs, unread, missedAfter } = state);
    cursor = savedCursor;
    if (unread && unread.by !== thisBuild()) {
      // This one may read what the last one had to leave out.
      missedAfter = Math.min(missedAfter ?? unread.after, unread.after);
      unread = undefined;
    }
    for (const kind of syncKinds) entries[kind].restore(parts.recordsOf(kind), baselineSeq);
    for (const version of state.versions) entries[version.kind].restoreVersion(version);
    const headCursor = state.headCursor ?? savedCursor;
    return assemble(head.restore(parts.head, { headCursor, headSeq: state.headSeq }));
  }

  return {
    cursor: () => cursor,
    snapshot,
    missedCursor: () =>
      cursor && missedAfter !== undefined ? earlierSyncCursor(cursor, missedAfter) : undefined,
    request: (from = cursor) => ({
      cursor: from,
      headGeneration: head.generation(),
      order: (tokens += 1),
    }),
    savedState: () => ({
      ...boundary(),
      versions: records().map(({ kind, id, seq, value, channelRecord }) => ({
        kind,
        id,
        seq,
        deleted: value === null,
        ...(channelRecord && { channelContext: channelRecord }),
      })),
    }),
    hydrate: restore,

    replaceAll(workspace) {
      restore(workspace);
      listener?.({ ...position(), replace: true, changes: records(), held: snapshot });
    },

    apply(page, token) {
      const before = { cursor, missedAfter };
      const start = beginPage(page, token);
      if (start === 'refused') return false;
      const replace = start === 'replaces';
      const after = replace ? 0 : syncCursorSequence(token ? token.cursor : before.cursor);
      const changes = applyChanges(page.changes, after);
      if (token && after === missedAfter) {
        const next = syncCursorSequence(page.cursor);
        // This build has read, or will read, by itself what comes after the cursor.
        const goesOn = page.more === true && next < syncCursorSequence(before.cursor);
        missedAfter = goesOn ? next : undefined;
      }
      const changed = head.applyHead(page, token) || replace || changes.length > 0;
      if (page.more !== true) for (const kind of syncKinds) entries[kind].dropCarried();
      if (changed || !shallowEqual(before, { cursor, missedAfter })) {
        listener?.({ ...position(), replace, changes, held: snapshot });
      }
      return changed;
    },

    workspace() {
      const heldHead = head.current();
      return heldHead && assemble(heldHead);
    },
  };
}

/** An update over the air has a commit of its own, too. */
const thisBuild = () => buildSettings.sourceCommit ?? '';

/** A kind that this app doesn't know is one that a later service added. */
function isWellFormed(change: unknown): boolean {
  return namesVersion(change) && (change.value === null || isPlainObject(change.value));
}
