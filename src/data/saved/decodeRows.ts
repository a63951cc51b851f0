/*
 * Turns the stored rows back into a saved workspace with its sync state, or into nothing. The
 * record lists are parsed into values and versions, joined with the head and the local entries,
 * and checked by the validators before transcripts are pruned for the given time. Broken JSON and
 * an invalid sync state throw inside, and end in the same undefined as a copy the validators
 * refuse.
 */
import type { LiveCallRecord, SyncKind, SyncValue } from '@/domain';
import { workspaceFromRecords } from '../records/recordKinds';
import { soundRecord } from '../records/soundRecords';
import {
  boundaryOfCursor,
  isSavedSyncState,
  type SavedSyncState,
  type SavedVersion,
} from '../records/savedSyncState';
import {
  availableLineId,
  isValidSavedCopy,
  syncCursorForCache,
  type SavedWorkspace,
  type SavedWorkspaceValidators,
} from './savedWorkspace';
import type { SavedRows } from './statements';
import { holdsTranscript, sanitizeWorkspaceForCache } from './transcriptRetention';

export type DecodedRows = {
  saved: SavedWorkspace & { syncState: SavedSyncState };
  /** The calls whose stored copy still has a transcript that it may no longer keep. */
  expiredCalls: LiveCallRecord[];
};

type ListedRow = { id: string; seq: number; value: SyncValue | null; channelContext: unknown };

/** Nothing when any part of the rows is unsound: a copy is never used in part. */
export function decodeRows(
  rows: SavedRows,
  validators: SavedWorkspaceValidators,
  now: number,
): DecodedRows | undefined {
  try {
    return decode(rows, validators, now);
  } catch {
    return undefined;
  }
}

function decode(rows: SavedRows, validators: SavedWorkspaceValidators, now: number) {
  const { values, versions } = decodeLists(rows.lists);
  // Without a head row the workspace has no lines, so entries that only the device knows can still
  // be read.
  const head = rows.head === undefined ? { lines: [] } : JSON.parse(rows.head);
  const stored = {
    ...decodeLocal(rows.local),
    workspace: workspaceFromRecords(head, (kind) => values.get(kind) ?? []),
  };
  const syncState = decodeSyncState(rows, versions);
  if (!isValidSavedCopy(stored, validators)) return undefined;

  // The calls as stored are kept for the comparison below: a call has expired when sanitizing put
  // another object in its place and the stored one still holds a transcript. This relies on
  // sanitizing to keep the order and to return untouched calls as they are.
  const { calls } = stored.workspace;
  const workspace = sanitizeWorkspaceForCache(stored.workspace, now);
  return {
    saved: {
      workspace,
      selectedLineId: availableLineId(workspace, stored.selectedLineId),
      deviceContacts: stored.deviceContacts,
      sourceContacts: stored.sourceContacts,
      ...syncCursorForCache(holdsWholeRecords(rows) && rows.cursor),
      syncState,
    },
    expiredCalls: workspace.calls.filter(
      (call, place) => call !== calls[place] && holdsTranscript(calls[place]!),
    ),
  };
}

function decodeLists(lists: SavedRows['lists']) {
  const values = new Map<SyncKind, SyncValue[]>();
  const versions: SavedVersion[] = [];
  for (const { kind, list } of lists) {
    const listed: ListedRow[] = JSON.parse(list);
    const present: SyncValue[] = [];
    for (const { id, seq, value, channelContext } of listed) {
      const version: SavedVersion = { kind, id, seq, deleted: value === null };
      // A deletion or an unsound value adds nothing to the workspace, but its version is still
      // listed below.
      const sound = value && soundRecord(kind, value);
      if (sound) present.push(sound);
      if (value !== null && channelContext !== null) version.channelContext = channelContext;
      versions.push(version);
    }
    values.set(kind, present);
  }
  return { values, versions };
}

/**
 * Earlier builds left out who had been on a call, and the service sends no version of a record
 * twice. Without a cursor the sync begins anew, and mends their copies.
 */
function holdsWholeRecords({ boundary }: SavedRows): boolean {
  return boundary !== null && JSON.parse(boundary).wholeRecords === true;
}

function decodeSyncState({ boundary, cursor }: SavedRows, versions: SavedVersion[]) {
  // A null boundary is derived from the cursor instead. The versions come last, so they win over
  // any in the parsed boundary.
  const state: unknown = {
    ...(boundary === null ? boundaryOfCursor(cursor ?? undefined) : JSON.parse(boundary)),
    versions,
  };
  if (!isSavedSyncState(state)) throw new Error('Invalid cached sync state.');
  return state;
}

/**
 * The defaults come first, so that a stored row replaces its default and a missing one leaves it.
 */
function decodeLocal(local: SavedRows['local']): Record<string, unknown> {
  return {
    selectedLineId: '',
    deviceContacts: [],
    sourceContacts: [],
    ...Object.fromEntries(local.map(({ key, value }) => [key, JSON.parse(value)])),
  };
}
