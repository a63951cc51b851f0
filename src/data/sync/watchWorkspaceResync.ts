/*
 * Turns app-state and network changes into `resync` calls. A move to 'active' from another state
 * gives 'foreground', and a move to a different online network gives 'network'. The last state of
 * each lives in the closure, and the returned function ends both subscriptions.
 */
import type { NetworkState } from '@/platform/network';
import type { WorkspaceResyncReason } from './syncOptions';

export type ResyncSources = {
  appState: string;
  onAppStateChange(listener: (state: string) => void): () => void;
  network: Promise<NetworkState>;
  onNetworkChange(listener: (state: NetworkState) => void): () => void;
};

/** Tells of the moments after which a stream may be dead without knowing it. */
export function watchWorkspaceResync(
  sources: ResyncSources,
  resync: (reason: WorkspaceResyncReason) => void,
): () => void {
  let { appState } = sources;
  let network: string | undefined;

  const leaveAppState = sources.onAppStateChange((state) => {
    const returned = state === 'active' && appState !== 'active';
    appState = state;
    if (returned) resync('foreground');
  });
  const leaveNetwork = sources.onNetworkChange((state) => {
    const before = network;
    network = networkKey(state);
    // Going offline is only remembered, so wifi, offline, wifi resyncs once, on the return.
    if (before !== undefined && network !== before && network !== 'offline') resync('network');
  });
  // `??=` keeps a change event that arrived before this first reading.
  sources.network.then((state) => (network ??= networkKey(state))).catch(() => {});

  return () => {
    leaveAppState();
    leaveNetwork();
  };
}

function networkKey({ type, isConnected, isInternetReachable }: NetworkState): string {
  // Reachability that is still unknown counts as online.
  return (isInternetReachable ?? isConnected ?? true) ? `online:${type ?? 'unknown'}` : 'offline';
}
