import type { WorkspaceSnapshot } from '@/domain';
import { isAppAway } from '@/platform/foreground';
import { busyRetryAfterMs } from '../waiting/busyService';
import { waitFor } from '../waiting/waitFor';
import { followStream } from './followStream';
import { createOrderedReads, type WorkspaceReadTask } from './orderedReads';
import { beginStreamAttempt, type StreamAttempt } from './streamAttempt';
import type { WorkspaceResyncReason, WorkspaceSyncCoreOptions } from './syncOptions';

const RETRY_BASE_MS = 1000;
const RETRY_CAP_MS = 30_000;

export type WorkspaceSyncCore = {
  start(): void;
  /** Reads the workspace now. Fails only when nothing newer has arrived meanwhile. */
  refresh(reason?: WorkspaceResyncReason): Promise<void>;
  /**
   * `onRead` gets what this very read brought, also when the stream has overtaken it: it began after
   * the command, so it tells what became of that.
   */
  readAfterCommand(onRead?: (workspace: WorkspaceSnapshot) => void): WorkspaceReadTask;
  /** Restarts a stream that may be dead, or ends the pause before the next. */
  resync(reason: WorkspaceResyncReason): void;
  /** For good. */
  stop(): void;
};

/** Half of the delay is left to chance, so that phones don't all come back at once. */
export function workspaceRetryDelay(unhealthyAttempts: number, random = Math.random): number {
  const longest = Math.min(RETRY_CAP_MS, RETRY_BASE_MS * 2 ** Math.max(0, unhealthyAttempts));
  return Math.round((longest / 2) * (1 + random()));
}

/** The main loop of data: a stream, one read to repair what its end left out, a pause, and again. */
export function createWorkspaceSyncCore(options: WorkspaceSyncCoreOptions): WorkspaceSyncCore {
  const { wait = waitFor, random } = options;
  const life = new AbortController();
  const stopped = life.signal;
  const reads = createOrderedReads(options, stopped);
  let attempt: StreamAttempt | undefined;
  let pausing: AbortController | undefined;
  let skipsNextPause = false;

  async function run(): Promise<void> {
    let unhealthyAttempts = 0;
    let inReach = false;
    while (!stopped.aborted) {
      const { error, healthy, resyncQueued } = await attemptStream(inReach);
      if (stopped.aborted) return;
      unhealthyAttempts = healthy ? 0 : unhealthyAttempts + 1;
      if (resyncQueued) skipsNextPause = true;
      inReach = await recover(error);
      if (stopped.aborted) return;
      // While the app is away no timer would end the pause. Streams that fail at once still need one.
      const goesOn = skipsNextPause || (healthy && isAppAway());
      if (!goesOn) await pause(workspaceRetryDelay(unhealthyAttempts, random));
    }
  }

  async function attemptStream(inReach: boolean) {
    const current = beginStreamAttempt(() => options.onReachable(false));
    attempt = current;
    skipsNextPause = false;
    const onNoNews = () => {
      // Only a workspace shows that the service is in reach, and no other may come for long.
      if (!inReach) reads.sharedRead().done.catch(current.abort);
    };
    const error = await followStream(options, current, reads.applyStreamed, onNoNews).catch(
      (thrown: unknown): unknown => (current.signal.aborted ? current.signal.reason : thrown),
    );
    attempt = undefined;
    return { error, ...current.end() };
  }

  /** Tells whether the service was in reach. */
  async function recover(streamError: unknown): Promise<boolean> {
    options.onStreamError?.(streamError);
    const busyMs = busyRetryAfterMs(streamError);
    if (busyMs !== undefined) await wait(busyMs, stopped).catch(() => {});
    const { order, done } = reads.sharedRead();
    try {
      await done;
      return true;
    } catch (error) {
      if (!reads.obsolete(order)) options.onReachable(false);
      if (!reads.obsolete(order)) options.onError(error ?? streamError);
      return false;
    }
  }

  async function pause(ms: number): Promise<void> {
    pausing = new AbortController();
    await wait(ms, pausing.signal).catch(() => {});
    pausing = undefined;
  }

  function resync(reason: WorkspaceResyncReason): void {
    if (stopped.aborted) return;
    if (pausing) pausing.abort();
    else if (!attempt || attempt.resync(reason)) skipsNextPause = true;
  }

  return {
    start: () => void run(),
    refresh(reason) {
      if (reason) resync(reason);
      return reads.sharedRead().done;
    },
    readAfterCommand: reads.readAfterCommand,
    resync,
    stop() {
      life.abort();
      attempt?.abort(stopped.reason);
      pausing?.abort();
    },
  };
}
