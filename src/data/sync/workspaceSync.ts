/*
 * Joins the sync core to the phone: it supplies the session's headers and the HTTP client, and
 * lets the app state and the network drive the core's `resync`. Callers get the rest of the core's
 * methods.
 */
import { authenticatedRequestHeaders } from '@/api';
import { currentAppState, onAppStateChange } from '@/platform/foreground';
import { httpFetch } from '@/platform/http';
import { onNetworkChange, readNetwork } from '@/platform/network';
import type { WorkspaceSyncCoreOptions } from './syncOptions';
import { watchWorkspaceResync } from './watchWorkspaceResync';
import { createWorkspaceSyncCore, type WorkspaceSyncCore } from './workspaceSyncCore';

export type WorkspaceSync = Omit<WorkspaceSyncCore, 'resync'>;

/** The sync on this phone: with its session, and awake to the foreground and the network. */
export function createWorkspaceSync(
  options: Omit<WorkspaceSyncCoreOptions, 'requestAuth' | 'streamFetch'>,
): WorkspaceSync {
  const core = createWorkspaceSyncCore({
    ...options,
    requestAuth: () => authenticatedRequestHeaders(),
    streamFetch: httpFetch,
  });
  let stopWatching: (() => void) | undefined;
  return {
    refresh: core.refresh,
    readAfterCommand: core.readAfterCommand,
    // The core goes first: beginning a stream attempt clears a remembered resync, so one sent
    // earlier would be lost.
    start() {
      core.start();
      stopWatching = watchWorkspaceResync(
        { appState: currentAppState(), onAppStateChange, network: readNetwork(), onNetworkChange },
        core.resync,
      );
    },
    // Before a start there is no watcher to end, hence the optional call.
    stop() {
      stopWatching?.();
      core.stop();
    },
  };
}
