import { useEffect } from 'react';
import { failureMessage } from '@/domain';
import { onAppStateChange } from '@/platform/foreground';
import type { SyncContext } from '../syncContext';
import type { WorkspaceState } from '../workspaceState';

/** Saves what only this device knows, and shows how the latest saving went. */
export function useDeviceCopy(
  { refs, setters }: Pick<SyncContext, 'refs' | 'setters'>,
  { data, selectedLineId, deviceContacts, sourceContacts }: WorkspaceState,
  accountHydrated: boolean,
): void {
  // The records save themselves as they arrive; a write after each change hears how that ended.
  useEffect(() => {
    if (!accountHydrated) return;
    refs.cacheWriter?.write({ selectedLineId, deviceContacts, sourceContacts }).then(
      () => setters.setLocalStorageError(null),
      (error: unknown) =>
        setters.setLocalStorageError(
          failureMessage(error, 'Zandle data could not be saved locally.'),
        ),
    );
  }, [accountHydrated, data, deviceContacts, refs, selectedLineId, setters, sourceContacts]);

  useEffect(
    () =>
      onAppStateChange((state) => {
        if (state !== 'active') refs.cacheWriter?.flush().catch(() => {});
      }),
    [refs],
  );
}
