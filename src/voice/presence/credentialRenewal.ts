import { usesNativeInstallation } from '@/api';
import { isVizezNativeError, phoneIsFree, type VoiceState } from '@/native';
import { isAppActive } from '@/platform/foreground';
import { serviceNow } from '@/platform/serviceClock';
import { refreshVoiceCredential, requestVoiceCredential } from '../device/deviceVoice';
import { VOICE_SESSION_CHANGED } from '../device/sessionTeardown';
import { CREDENTIAL_MARGIN_MS } from '../device/voiceSession';

const SOONEST_RENEWAL_MS = 60_000;
const LATEST_RENEWAL_MS = 3_600_000;

/** Outlives a run, so that a new one for the same account doesn't renew early. */
let remembered: { accountId: string; refreshAt: number } | undefined;

export function credentialRefreshTime(expiresAt: number, now: number): number {
  const wanted = Math.min(expiresAt - CREDENTIAL_MARGIN_MS, now + LATEST_RENEWAL_MS);
  return Math.max(wanted, now + SOONEST_RENEWAL_MS);
}

/** Keeps the device registered for calls: never during one, and only in the foreground. */
export function createCredentialRenewal(accountId: string, isAlive: () => boolean) {
  let lastAttemptAt = 0;
  let refreshAt = remembered?.accountId === accountId ? remembered.refreshAt : 0;

  return {
    isDue(state: VoiceState): boolean {
      if (!phoneIsFree(state) || !isAppActive()) return false;
      if (state.registered) return serviceNow() >= refreshAt;
      // Either way: the phone's clock may have been set meanwhile.
      return Math.abs(Date.now() - lastAttemptAt) > SOONEST_RENEWAL_MS;
    },

    async renew(deviceId: string): Promise<void> {
      lastAttemptAt = Date.now();
      let expiresAt = 0;
      const issue = async () => {
        const durablePush = await usesNativeInstallation();
        const credential = await requestVoiceCredential({ deviceId, durablePush });
        if (!isAlive()) throw new Error(VOICE_SESSION_CHANGED);
        expiresAt = credential.expiresAt;
        return credential;
      };
      try {
        await refreshVoiceCredential({ accountId, deviceId }, issue);
      } catch (error) {
        // A call was in the way, which is no reason to wait a minute.
        if (isVizezNativeError(error, 'VOICE_BUSY')) lastAttemptAt = 0;
        throw error;
      }
      if (!isAlive()) return;
      refreshAt = credentialRefreshTime(expiresAt, serviceNow());
      remembered = { accountId, refreshAt };
    },
  };
}
