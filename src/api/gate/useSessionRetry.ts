import { useEffect } from 'react';
import { authClient } from '../auth/authClient';
import type { SessionCheck } from './gateEvaluation';
import { sessionRetryDelay } from './sessionRules';

/** Checks the session again after each failure, later every time, for as long as checks fail. */
export function useSessionRetry({ failure, failedChecks }: SessionCheck): void {
  useEffect(() => {
    if (!failure) return undefined;
    const delay = sessionRetryDelay(Math.max(0, failedChecks - 1));
    const timer = setTimeout(() => void authClient.session.refetch(), delay);
    return () => clearTimeout(timer);
  }, [failure, failedChecks]);
}
