import { useState, useSyncExternalStore } from 'react';
import { snackbarShows, subscribeSnackbars } from './snackbarQueue';

const room = 72;

/**
 * How much longer a page must be, so that its end can be moved out from under a snackbar. It stays
 * longer, or its rows would move under the finger as the snackbar goes.
 */
export function useSnackbarRoom(): number {
  const shows = useSyncExternalStore(subscribeSnackbars, snackbarShows);
  const [needed, setNeeded] = useState(false);
  if (shows && !needed) setNeeded(true);
  return needed ? room : 0;
}
