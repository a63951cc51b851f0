/*
 * Connects the record transport and the workspace sync to one phase of the personal workspace, and
 * returns the function that takes them apart again. Each workspace that arrives is confirmed to
 * the transport, applied to the state, and followed by one attempt to read records missed earlier.
 * Callbacks can still fire after the phase has been replaced, so they check isCurrent before they
 * touch shared state.
 */
import { answerLost, apiBaseUrl, request } from '@/api';
import { createIncrementalWorkspaceTransport, createWorkspaceSync } from '@/data';
import { beginOperation } from '@/telemetry';
import type { SourcePhase } from '../session/personalWorkspaceSource';
import { applyIncomingWorkspace } from './applyIncomingWorkspace';
import type { SyncContext } from './syncContext';
import { belongsTo } from './workspaceState';

/** Keeps the workspace in step with the service for one phase. What comes back stops it. */
export function startPersonalSync(
  context: SyncContext,
  phase: SourcePhase,
  isCurrent: (phase: SourcePhase) => boolean,
): () => void {
  const { refs, feed, session, setters, screening } = context;
  const finishFirstRead = beginOperation('workspace_network_first');

  const transport = createIncrementalWorkspaceTransport(refs.records, (path, signal) =>
    request(path, undefined, signal, () => {
      // Throwing here makes the request fail once the phase is over, so its answer is not taken
      // for the new one.
      if (!isCurrent(phase)) throw new Error('Personal workspace source changed.');
    }),
  );
  const sync = createWorkspaceSync({
    apiUrl: apiBaseUrl(),
    loadSnapshot: transport.loadSnapshot,
    stream: transport.stream,
    acceptsWorkspace: (workspace) => isCurrent(phase) && belongsTo(workspace, phase.accountId),
    onWorkspace(workspace) {
      if (!isCurrent(phase)) return;
      finishFirstRead();
      transport.accepted(workspace);
      // A whole snapshot is all new objects; the record set has it in those that are known.
      const known = transport.mode() === 'snapshot' ? refs.records.workspace() : undefined;
      applyIncomingWorkspace(context, known ?? workspace, 'network');
      screening.clearSuperseded(phase);
      // Not awaited: the workspace is already applied, and the missed records follow through a
      // refresh of their own.
      void readMissed();
    },
    onReachable(reachable) {
      if (isCurrent(phase)) setters.change({ reachable });
    },
    onError(error) {
      if (!isCurrent(phase)) return;
      finishFirstRead(error);
      session.notices.connectionLost('Zandle service is unavailable. Reconnecting automatically.');
    },
  });

  const stopped = new AbortController();
  let readsMissed = false;

  /** Once, but for a lost answer: what the service refuses, it would refuse again. */
  async function readMissed() {
    if (readsMissed) return;
    // Set before the first await, so that a workspace arriving meanwhile starts no second read. A
    // lost answer sets it back, and the next workspace tries again.
    readsMissed = true;
    try {
      if (await transport.readMissed(stopped.signal)) await sync.refresh();
    } catch (error) {
      readsMissed = !answerLost(error);
    }
  }

  phase.bindPublisher(sync);
  feed.bind(sync);
  sync.start();
  return () => {
    feed.unbind(sync);
    // Another sync may have been bound to the phase since; it must stay bound.
    if (phase.getPublisher() === sync) phase.bindPublisher(null);
    sync.stop();
    stopped.abort();
    finishFirstRead(Object.assign(new Error('Workspace source stopped'), { name: 'AbortError' }));
  };
}
