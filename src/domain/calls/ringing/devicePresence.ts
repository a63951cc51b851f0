/*
 * Checks what a device reports about itself and turns two forms of report into one
 * `DevicePresence`. The form with `transport` and `push` states is tried first, then the one with
 * plain flags. For the first, the flags are worked out from the states, so a reader of the flags
 * can treat both alike.
 */
import { z } from 'zod';

import { decode } from '../../base/record';
import { taggedError } from '../../base/taggedError';

/** What a device tells the service from time to time: whether it can ring now. */

export const DevicePlatform = z.enum(['ios', 'android', 'web', 'macos', 'unknown']);
export type DevicePlatform = z.infer<typeof DevicePlatform>;

/**
 * The `state` decides which other field belongs: a `path` only when registered, a `reason` only
 * when unavailable.
 */
export const DeviceTransport = z.discriminatedUnion('state', [
  z.object({ state: z.literal('registered'), path: z.enum(['foreground', 'browser-session']) }),
  z.object({ state: z.literal('busy') }),
  z.object({
    state: z.literal('unavailable'),
    reason: z.enum(['background', 'unregistered', 'call-notifications']),
  }),
]);
export type DeviceTransport = z.infer<typeof DeviceTransport>;

export const DevicePush = z.discriminatedUnion('state', [
  z.object({ state: z.literal('unavailable') }),
  z.object({
    state: z.literal('ready'),
    /** A session path lasts only as long as the device's voice credential. */
    path: z.enum(['ios-voip-session', 'ios-voip-durable', 'android-fcm-durable']),
  }),
]);
export type DevicePush = z.infer<typeof DevicePush>;

/**
 * Letters, digits, underscores and hyphens only, 8 to 100 of them.
 */
const deviceId = z.string().regex(/^[a-zA-Z0-9_-]{8,100}$/);
const doNotDisturb = z.enum(['active', 'inactive', 'unknown']);

/**
 * A device cannot call its own platform `unknown`; that value marks reports of the legacy form,
 * which name no platform.
 */
export const DevicePresenceReport = z.object({
  deviceId,
  platform: DevicePlatform.exclude(['unknown']),
  transport: DeviceTransport,
  push: DevicePush,
  doNotDisturb,
});
export type DevicePresenceReport = z.infer<typeof DevicePresenceReport>;

export const LegacyDevicePresenceReport = z.object({
  deviceId,
  availability: z.enum(['available', 'unavailable']),
  doNotDisturb,
  pushReady: z.boolean().optional(),
  durablePushReady: z.boolean().optional(),
  callActive: z.boolean().optional(),
});
export type LegacyDevicePresenceReport = z.infer<typeof LegacyDevicePresenceReport>;

/** A report of either form as the service keeps it. */
export type DevicePresence = LegacyDevicePresenceReport & {
  platform: DevicePlatform;
  /**
   * Set only for a report of the newer form, like `push`.
   */
  transport?: DeviceTransport;
  push?: DevicePush;
  observedAt: number;
};

export class InvalidDevicePresence extends taggedError('InvalidDevicePresence')<{
  message: string;
}> {}

/**
 * `observedAt` is the caller's time, not something the device reports. Input that fits neither
 * form throws `InvalidDevicePresence`.
 */
export function decodeDevicePresenceReport(input: unknown, observedAt: number): DevicePresence {
  const report = decode(DevicePresenceReport, input);
  if (report) {
    const { transport, push } = report;
    // A busy device with a ready `ios-voip-session` push becomes `unavailable` with `callActive`
    // and `pushReady` true, but `durablePushReady` false, since that path ends with the voice
    // credential.
    return {
      ...report,
      observedAt,
      availability: transport.state === 'registered' ? 'available' : 'unavailable',
      callActive: transport.state === 'busy',
      pushReady: push.state === 'ready',
      durablePushReady: push.state === 'ready' && push.path !== 'ios-voip-session',
    };
  }
  // A newer report with a fault also gets here, and is refused unless it fits the legacy form as
  // well.
  const legacy = decode(LegacyDevicePresenceReport, input);
  if (!legacy) throw new InvalidDevicePresence({ message: 'Invalid device presence.' });
  // Flags that the device left out stay absent, which is not the same as false.
  return { ...legacy, observedAt, platform: 'unknown' };
}
