import type { VizezModel } from './vizezModel';

export const selectThreadClaims = (vizez: VizezModel) => vizez.threadClaims;

export const selectActiveLine = ({ lines, selectedLineId }: VizezModel) =>
  lines.find((line) => line.id === selectedLineId);

/** Read it with `useVizezShallow`. */
export function selectLiveCall(vizez: VizezModel) {
  const active = vizez.activeCall;
  return {
    active,
    record:
      vizez.activeCallContext ??
      (active ? vizez.calls.find((call) => call.id === active.id) : undefined),
    actor: vizez.activeCallParticipantId,
    owner: vizez.activeCallOwner,
    speaker: vizez.speaker,
  };
}

/** Read it with `useVizezShallow`. */
export function selectConnection(vizez: VizezModel) {
  const { connected, reachable, loading, error, hydrationState } = vizez;
  return { connected, reachable, loading, error, hydrationState };
}

/** Nothing of the account has been read yet, here or from the service: an empty list says nothing. */
export const neverRead = ({ dataProvenance }: Pick<VizezModel, 'dataProvenance'>) =>
  dataProvenance === 'none';

export type WorkspaceSyncStatus = 'storage-error' | 'offline' | 'refreshing';

export const syncStatusTexts: Record<WorkspaceSyncStatus, string> = {
  offline: 'Reconnecting · Showing saved history',
  'storage-error': 'On-device saving unavailable',
  refreshing: 'Updating…',
};

/** Why what is shown may not be up to date; nothing when it is. */
export function workspaceSyncStatus(
  vizez: Pick<VizezModel, 'localStorageError' | 'reachable' | 'connected' | 'dataProvenance'>,
): WorkspaceSyncStatus | undefined {
  if (vizez.localStorageError) return 'storage-error';
  if (vizez.reachable === false) return 'offline';
  return !vizez.connected || vizez.dataProvenance === 'cache' ? 'refreshing' : undefined;
}
