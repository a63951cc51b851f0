import type { WorkspaceResyncReason } from './syncOptions';

/** The service says something at least this often. */
export const WORKSPACE_PUBLISH_INTERVAL_MS = 15_000;
export const WORKSPACE_STREAM_IDLE_MS = 45_000;

/** A stream that is younger was most likely opened over the new network already. */
const SETTLED_AGE_MS = 1000;

/** The sync itself ended a stream. */
export class WorkspaceStreamRestart extends Error {
  override readonly name = 'WorkspaceStreamRestart';
  readonly reason: 'idle' | 'resync';

  constructor(reason: 'idle' | 'resync') {
    super(
      reason === 'idle'
        ? 'Vuvov updates went silent, so the app is reconnecting.'
        : 'Vuvov updates are reconnecting.',
    );
    this.reason = reason;
  }
}

export type StreamAttempt = ReturnType<typeof beginStreamAttempt>;

/** Watches one connection for silence, from before it is made. */
export function beginStreamAttempt(onSilent: () => void) {
  const controller = new AbortController();
  const startedAt = Date.now();
  let lastActivity = startedAt;
  let resyncQueued = false;
  let idleTimer = setTimeout(() => restart('idle'), WORKSPACE_STREAM_IDLE_MS);

  function restart(reason: WorkspaceStreamRestart['reason']): void {
    if (controller.signal.aborted) return;
    if (reason === 'idle') onSilent();
    controller.abort(new WorkspaceStreamRestart(reason));
  }

  return {
    signal: controller.signal,
    abort: (reason: unknown) => controller.abort(reason),

    /** Anything that arrives counts, a comment too. */
    touch(): void {
      lastActivity = Date.now();
      resyncQueued = false;
      clearTimeout(idleTimer);
      idleTimer = setTimeout(() => restart('idle'), WORKSPACE_STREAM_IDLE_MS);
    },

    /** Says whether the stream was restarted. Timers stand still in the background, so it may be idle. */
    resync(reason: WorkspaceResyncReason): boolean {
      const quiet = Date.now() - lastActivity;
      const isIdle = quiet >= WORKSPACE_STREAM_IDLE_MS;
      const isDue =
        reason === 'network'
          ? Date.now() - startedAt >= SETTLED_AGE_MS
          : quiet >= WORKSPACE_PUBLISH_INTERVAL_MS;
      if (isIdle || isDue) restart(isIdle ? 'idle' : 'resync');
      else if (reason === 'network') resyncQueued = true;
      return isIdle || isDue;
    },

    end(): { healthy: boolean; resyncQueued: boolean } {
      clearTimeout(idleTimer);
      // On the phone a body that was never read keeps its connection until the request is aborted.
      controller.abort();
      return { healthy: lastActivity - startedAt >= WORKSPACE_PUBLISH_INTERVAL_MS, resyncQueued };
    },
  };
}
