import { useEffect } from 'react';
import { authClient } from '@/api/auth/authClient';
import type { SessionCheck } from './gateEvaluation';
import { sessionRetryDelay } from '@/api/auth/sessionRules';
import { useReturnToService } from './useReturnToService';

/**
 * Checks the session again after each failure, later every time, for as long as checks fail; and
 * when the device holds a credential that isn't the session's, since nothing else would find out.
 * Until a check has an answer the whole phone is out of service, so none waits once there is a network.
 */
export function useSessionRetry(
  { failure, failedChecks, settled }: SessionCheck,
  credentialUnknown: boolean,
): void {
  useReturnToService(() => {
    if (!settled || credentialUnknown) void authClient.session.refetch();
  });
  useEffect(() => {
    if (!failure && !credentialUnknown) return undefined;
    const delay = sessionRetryDelay(Math.max(0, failedChecks - 1));
    const timer = setTimeout(() => void authClient.session.refetch(), delay);
    return () => clearTimeout(timer);
  }, [failure, failedChecks, credentialUnknown]);
}
