import { useEffect } from 'react';
import { authClient } from '@/api/auth/authClient';
import { dayMs } from '@/domain';
import { onForeground } from '@/platform/foreground';

const RENEW_AFTER_MS = dayMs;

/**
 * Only a check of the session renews its cookie, and a phone app may run for weeks without a start.
 * `settled` is false while a check is under way, so each answer begins the day anew.
 */
export function useSessionRenewal(settled: boolean): void {
  useEffect(() => {
    if (!settled) return undefined;
    const checkedAt = Date.now();
    return onForeground(() => {
      if (Date.now() - checkedAt > RENEW_AFTER_MS) void authClient.session.refetch();
    });
  }, [settled]);
}
