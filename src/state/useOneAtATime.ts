import { useCallback, useRef, useState } from 'react';

/** Drops work that is asked for while other work runs. `busy` alone would come a drawing too late. */
export function useOneAtATime() {
  const running = useRef(false);
  const [busy, setBusy] = useState(false);
  const run = useCallback(async <Result>(work: () => Promise<Result>) => {
    if (running.current) return undefined;
    running.current = true;
    setBusy(true);
    try {
      return await work();
    } finally {
      running.current = false;
      setBusy(false);
    }
  }, []);
  return { busy, run };
}
