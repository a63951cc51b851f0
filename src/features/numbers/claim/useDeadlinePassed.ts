import { useCallback, useSyncExternalStore } from 'react';
import { onForeground } from '@/platform/foreground';

const RECHECK_MS = 5000;

/** One timer isn't enough: it stands still while the phone sleeps, and the clock may be set. */
export function useDeadlinePassed(deadline: number): boolean {
  const subscribe = useCallback(
    (check: () => void) => {
      const due = setTimeout(check, Math.max(0, deadline - Date.now()));
      const repeated = setInterval(check, RECHECK_MS);
      const stopListening = onForeground(check);
      return () => {
        clearTimeout(due);
        clearInterval(repeated);
        stopListening();
      };
    },
    [deadline],
  );
  return useSyncExternalStore(subscribe, () => Date.now() >= deadline);
}
