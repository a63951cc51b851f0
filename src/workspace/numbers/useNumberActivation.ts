import { useLayoutEffect, useMemo, useRef } from 'react';
import type { WorkspaceActivation } from '../session/usePersonalSource';

/** Lets a screen prove that the workspace it began with is still the one shown. */
export type NumberActivation = {
  context: { destination: string; source: WorkspaceActivation | undefined };
  isCurrent(): boolean;
};

/** Current until the workspace or the right to read it changes, or the caller goes away. */
export function useNumberActivation(
  destination: string,
  source: WorkspaceActivation | undefined,
): NumberActivation {
  const laidOut = useRef<NumberActivation | null>(null);
  const activation = useMemo(() => {
    const made: NumberActivation = {
      context: { destination, source },
      isCurrent: () => laidOut.current === made && (source?.isCurrent() ?? true),
    };
    return made;
  }, [destination, source]);

  useLayoutEffect(() => {
    laidOut.current = activation;
    return () => {
      laidOut.current = null;
    };
  }, [activation]);

  return activation;
}
