import { use, useEffect } from 'react';
import { callHasEnded } from '@/presentation';
import { useVizezState } from '@/workspace';
import { CallGuardContext } from './updateContext';

/** Keeps updates away while a call of the shown account goes on, on this device or not. */
export function AndroidUpdateCallGuard() {
  const report = use(CallGuardContext);
  const live = useVizezState(
    ({ calls }) => report !== null && calls.some(({ status }) => !callHasEnded(status)),
  );
  useEffect(() => {
    report?.(live);
    return () => report?.(false);
  }, [report, live]);
  return null;
}
