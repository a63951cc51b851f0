import { useCallback, useEffect, useMemo, useSyncExternalStore } from 'react';
import {
  hostedSnackbar,
  registerSnackbarHost,
  subscribeSnackbars,
  type SnackbarEntry,
} from './snackbarQueue';

/** Makes the caller a host of snackbars while it is on screen, and gives what it has to show. */
export function useHostedSnackbar(inModal: boolean): SnackbarEntry | undefined {
  const host = useMemo(() => ({ inModal }), [inModal]);
  useEffect(() => registerSnackbarHost(host), [host]);
  return useSyncExternalStore(
    subscribeSnackbars,
    useCallback(() => hostedSnackbar(host), [host]),
  );
}
