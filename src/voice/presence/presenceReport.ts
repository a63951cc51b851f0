/*
 * Turns the phone's state into what the service is told about reaching this device, and sets how
 * soon a refused report is repeated. `presenceReport` joins the transport, worked out from the
 * given state, with push and do-not-disturb, which it asks the phone for.
 */
import { failureStatus, retryAfterMs } from '@/api';
import type { DevicePresenceReport, DevicePush, DeviceTransport } from '@/domain';
import { phoneIsFree, vizezNative, type VoiceState } from '@/native';
import { isAppActive } from '@/platform/foreground';

export const devicePlatform = 'android';

/**
 * The first obstacle found is the one reported, so the order decides: a registered phone in a call
 * is busy even if it is also in the background.
 */
export function reportedDeviceTransport(state: VoiceState, foreground: boolean): DeviceTransport {
  if (!state.registered) return { state: 'unavailable', reason: 'unregistered' };
  if (!phoneIsFree(state)) return { state: 'busy' };
  if (!state.incomingPresentationReady)
    return { state: 'unavailable', reason: 'call-notifications' };
  if (!foreground) return { state: 'unavailable', reason: 'background' };
  return { state: 'registered', path: 'foreground' };
}

export async function reportedDevicePush(): Promise<DevicePush> {
  // Both answers must be yes. A failed query counts as no, so push is never promised on a guess.
  const durable = await vizezNative
    .getVoIPPushReady()
    .then((ready) => ready && vizezNative.getDurableVoIPPushReady())
    .catch(() => false);
  return durable ? { state: 'ready', path: 'android-fcm-durable' } : { state: 'unavailable' };
}

export async function presenceReport(
  deviceId: string,
  state: VoiceState,
): Promise<DevicePresenceReport> {
  // Each query catches its own failure, so neither can hold back the report.
  const [push, doNotDisturb] = await Promise.all([
    reportedDevicePush(),
    vizezNative.getDoNotDisturb().catch(() => 'unknown' as const),
  ]);
  const transport = reportedDeviceTransport(state, isAppActive());
  return { deviceId, platform: devicePlatform, transport, push, doNotDisturb };
}

export function signedOutPresence(deviceId: string): DevicePresenceReport {
  return {
    deviceId,
    platform: devicePlatform,
    transport: { state: 'unavailable', reason: 'unregistered' },
    push: { state: 'unavailable' },
    doNotDisturb: 'unknown',
  };
}

/** Only a busy service is asked again, and soon: the next report is due in 20 s anyway. */
export function presenceRetryDelayMs(failure: unknown): number | undefined {
  return failureStatus(failure) === 503 ? Math.min(retryAfterMs(failure) ?? 3000, 5000) : undefined;
}
