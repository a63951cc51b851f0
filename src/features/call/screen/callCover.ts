import { useLayoutEffect } from 'react';
import { createStore, useStore } from '@/state';

const covering = createStore(false);

/** For the call's screen, which also stays for a moment after the call has gone. */
export function useReportCallCover(covers: boolean): void {
  useLayoutEffect(() => {
    covering.set(covers);
    return () => covering.set(false);
  }, [covers]);
}

/** Whether a call hides every other screen. */
export const useCoveredByCall = () => useStore(covering);
