import { useCallback, useLayoutEffect, useRef } from 'react';

/** A test for work that goes on after a wait: it holds until the calling view is gone. */
export function useStillShown(): () => boolean {
  const shown = useRef(false);
  useLayoutEffect(() => {
    shown.current = true;
    return () => {
      shown.current = false;
    };
  }, []);
  return useCallback(() => shown.current, []);
}
