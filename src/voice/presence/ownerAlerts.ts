import type { AlertPushState } from '@/native';
import { devicePlatform } from './presenceReport';

export type OwnerAlertRegistration = {
  /** Keeps what was last registered, so that the same is not sent again. */
  run: { alertFingerprint?: string };
  deviceId: string;
  /** The same account is still shown, in the foreground. */
  current(): boolean;
  state(): Promise<AlertPushState>;
  requestPermission(): Promise<AlertPushState>;
  send(body: object, guard: () => void): Promise<unknown>;
};

/** Tells the service where the owner's alerts reach this device, or that they may not. */
export async function registerOwnerAlerts(registration: OwnerAlertRegistration): Promise<void> {
  const { run, deviceId, current } = registration;
  let state = await registration.state();
  if (!current() || !state.supported) return;
  if (state.permission === 'undetermined') state = await registration.requestPermission();
  if (!current() || !state.enrollmentId) return;

  const token = state.permission === 'granted' ? (state.token ?? null) : null;
  const { environment = 'production' } = state;
  const fingerprint = JSON.stringify([state.enrollmentId, environment, token]);
  if (fingerprint === run.alertFingerprint) return;
  await registration.send({ deviceId, platform: devicePlatform, token, environment }, () => {
    if (!current()) throw new Error('The alert registration account changed.');
  });
  if (current()) run.alertFingerprint = fingerprint;
}
