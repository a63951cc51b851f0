import { connectionLost, failureStatus } from '@/api';
import { isSyncPage, type WorkspaceSnapshot } from '@/domain';
import { soundWorkspace } from '../records/soundRecords';
import type { SyncedWorkspace } from '../records/syncedWorkspace';
import { SNAPSHOT_STREAM_PATH, workspaceOfEvent } from './followStream';
import type { WorkspaceStreamAdapter } from './syncOptions';

/** Gives the JSON of a path; a failure carries its HTTP `status`. */
export type WorkspaceRead = (path: string, signal: AbortSignal) => Promise<unknown>;

export type IncrementalWorkspaceTransport = {
  /** Once "snapshot", it stays so. */
  mode(): 'incremental' | 'snapshot';
  loadSnapshot(signal: AbortSignal): Promise<WorkspaceSnapshot>;
  /** To be told of each workspace that the sync has applied. */
  accepted(workspace: WorkspaceSnapshot): void;
  /**
   * Reads again what an earlier build had to leave out, and says whether that has brought anything.
   * It may lie ten years back, so this comes after what is new.
   */
  readMissed(signal: AbortSignal): Promise<boolean>;
  stream: WorkspaceStreamAdapter;
};

/** These refusals are about the session or the moment, not about the way of reading. */
const passingRefusals = [401, 403, 408, 426, 429];

/** "Not found" in plain words, from a service without pages as well as from a gateway before one. */
const saysNotFound = (error: unknown): boolean =>
  connectionLost(error) && failureStatus(Object(error).cause) === 404;

const unexpectedResponse = () => new Error('Vuvov sync returned an unexpected response.');

/** Keeps a record set in step by pages, and reads whole workspaces where the service has no pages. */
export function createIncrementalWorkspaceTransport(
  records: SyncedWorkspace,
  read: WorkspaceRead,
): IncrementalWorkspaceTransport {
  let mode: 'incremental' | 'snapshot' = 'incremental';
  /**
   * The set holds something that nobody was shown. A read counts too: when it is dropped as late,
   * its changes are in the set, and the stream's copies of them change nothing any more.
   */
  let hasNews = false;

  const after = (path: string, cursor = '') => `${path}?cursor=${encodeURIComponent(cursor)}`;

  /** Says whether there are more. */
  async function readPage(cursor: string | undefined, signal: AbortSignal): Promise<boolean> {
    const token = records.request(cursor);
    const page = await read(after('/v1/sync', cursor), signal);
    if (!isSyncPage(page)) throw unexpectedResponse();
    if (records.apply(page, token)) hasNews = true;
    return page.more === true;
  }

  async function loadIncremental(signal: AbortSignal): Promise<WorkspaceSnapshot> {
    for (;;) {
      const cursor = records.cursor();
      if (!(await readPage(cursor, signal))) break;
      // The same question would get the same answer, for ever.
      if ((records.cursor() ?? '') === (cursor ?? '')) throw unexpectedResponse();
    }
    const workspace = records.workspace();
    if (!workspace) throw new Error('Vuvov sync returned no account details.');
    return workspace;
  }

  async function readMissed(signal: AbortSignal): Promise<boolean> {
    let cursor = records.missedCursor();
    if (!cursor) return false;
    while (cursor) {
      await readPage(cursor, signal);
      if (records.missedCursor() === cursor) throw unexpectedResponse();
      cursor = records.missedCursor();
    }
    return hasNews;
  }

  async function loadSnapshot(signal: AbortSignal): Promise<WorkspaceSnapshot> {
    let lacksPages = false;
    if (mode === 'incremental') {
      try {
        return await loadIncremental(signal);
      } catch (error) {
        // What may pass is gone round this once: whole workspaces are too much for every read.
        if (!saysNotFound(error)) {
          const status = failureStatus(error) ?? 0;
          if (status < 400 || status > 499 || passingRefusals.includes(status)) throw error;
          lacksPages = true;
        }
      }
    }
    const workspace = soundWorkspace(await read('/v1/workspace', signal));
    if (!workspace) throw unexpectedResponse();
    // Where this isn't found either, it was the account that was refused, not the pages.
    if (lacksPages) mode = 'snapshot';
    return workspace;
  }

  function event(name: string, data: unknown): WorkspaceSnapshot | undefined {
    if (name === 'workspace') {
      mode = 'snapshot';
      return workspaceOfEvent(data);
    }
    if (name !== 'sync' || mode !== 'incremental' || !isSyncPage(data)) return undefined;
    if (records.apply(data)) hasNews = true;
    if (data.more === true || !hasNews) return undefined;
    hasNews = false;
    return records.workspace();
  }

  return {
    mode: () => mode,
    loadSnapshot,
    readMissed,
    accepted(workspace) {
      // Without a cursor the set has had no page, and the workspace was read whole.
      if (mode === 'snapshot' || !records.cursor()) records.replaceAll(workspace);
      else if (workspace === records.workspace()) hasNews = false;
    },
    stream: {
      path: () =>
        mode === 'snapshot' ? SNAPSHOT_STREAM_PATH : after('/v1/sync/events', records.cursor()),
      event,
    },
  };
}
