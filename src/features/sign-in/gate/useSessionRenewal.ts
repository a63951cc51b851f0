import { useEffect } from 'react';
import { authClient } from '@/api/auth/authClient';
import { failureStatus } from '@/api/responseFailure';
import { dayMs } from '@/domain';
import { isAppActive, onForeground } from '@/platform/foreground';
import { onNetworkChange } from '@/platform/network';

const RENEW_AFTER_MS = dayMs;
const LOOK_EVERY_MS = dayMs / 24;

/**
 * Only a check of the session renews its cookie, and a phone app may run for weeks without a start,
 * on a desk even without ever leaving the foreground. In a pocket, where no timer runs, the network
 * still changes. `confirmed` says that somebody is signed in; a new confirmation begins the day anew.
 */
export function useSessionRenewal(confirmed: boolean): void {
  useEffect(() => {
    if (!confirmed) return undefined;
    let renewedAt = Date.now();
    const renewWhenDue = () => {
      const last = renewedAt;
      if (Date.now() - last <= RENEW_AFTER_MS) return;
      renewedAt = Date.now();
      checkQuietly().catch(() => (renewedAt = last));
    };
    const timer = setInterval(() => isAppActive() && renewWhenDue(), LOOK_EVERY_MS);
    const stops = [onForeground(renewWhenDue), onNetworkChange(renewWhenDue)];
    return () => {
      clearInterval(timer);
      for (const stop of stops) stop();
    };
  }, [confirmed]);
}

/**
 * Past the gate, which takes the phone out of service while a check of its own runs. It only hears of
 * a session that has ended. Fails when the service can't be asked.
 */
export async function checkQuietly(): Promise<void> {
  const { data, error } = await authClient.getSession();
  const isRefused = [401, 403].includes(failureStatus(error) ?? 0);
  if (error && !isRefused) throw error;
  if (!data) await authClient.session.refetch();
}
