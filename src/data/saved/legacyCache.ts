/*
 * Reads the workspace that was once kept as a single JSON text under a key, and removes that key.
 * A text that fails a check is dropped and counts as nothing saved, while a copy that passes is
 * pruned of expired transcripts before it is returned.
 */
import { isPlainObject, parsedJson } from '@/domain';
import { isSavedSyncState } from '../records/savedSyncState';
import { soundWorkspace } from '../records/soundRecords';
import type { KeyValueStore } from '../storage/workspaceCacheStore';
import {
  availableLineId,
  isValidSavedCopy,
  savedDataUnavailable,
  syncCursorForCache,
  type SavedWorkspace,
  type SavedWorkspaceValidators,
} from './savedWorkspace';
import { sanitizeWorkspaceForCache } from './transcriptRetention';

/**
 * The default for callers without rules of their own; the checks on the envelope still apply.
 */
const acceptAll: SavedWorkspaceValidators = {
  validateWorkspace: () => true,
  validateContact: () => true,
  validateSourceContact: () => true,
};

/** An older build kept the whole workspace under this key. Nothing writes it any more. */
export function workspaceCacheKey(identity: string): string {
  return `vizez-workspace-v1:${identity}`;
}

export async function readWorkspaceCache(
  store: KeyValueStore,
  identity: string,
  now = Date.now(),
  validators = acceptAll,
): Promise<SavedWorkspace | null> {
  // A failed read throws, since null would claim that nothing is saved while the key may still
  // hold a copy.
  const text = await store.getItem(workspaceCacheKey(identity)).catch((cause: unknown) => {
    throw savedDataUnavailable(cause);
  });
  if (!text) return null;
  const envelope = parsedJson(text);
  const workspace = isCacheEnvelope(envelope) && soundWorkspace(envelope.workspace);
  if (!workspace || !isValidSavedCopy(envelope, validators)) {
    await dropWorkspaceCache(store, identity);
    return null;
  }
  // An unsound sync state, such as a plain number, is left out below without costing the rest of
  // the copy.
  const { deviceContacts, sourceContacts, syncCursor, syncState } = envelope;
  return {
    workspace: sanitizeWorkspaceForCache(workspace, now),
    selectedLineId: availableLineId(workspace, envelope.selectedLineId),
    deviceContacts,
    sourceContacts,
    ...syncCursorForCache(syncCursor),
    ...(isSavedSyncState(syncState) && { syncState }),
  };
}

/** A key that stays is dropped at the next start. */
export function dropWorkspaceCache(store: KeyValueStore, identity: string): Promise<void> {
  // The error is swallowed, so a failed removal does not fail the read that asked for it.
  return store.removeItem(workspaceCacheKey(identity)).catch(() => {});
}

/**
 * Makes sure of the lists of calls and lines before the workspace is gone through; contacts are
 * left to the later check.
 */
function isCacheEnvelope(value: unknown): value is Readonly<Record<string, unknown>> {
  return (
    isPlainObject(value) &&
    value.version === 1 &&
    typeof value.savedAt === 'number' &&
    isPlainObject(value.workspace) &&
    Array.isArray(value.workspace.calls) &&
    Array.isArray(value.workspace.lines)
  );
}
