/*
 * Makes a device known for calls and recognises it again on its line. The voice session issues a
 * token for an hour, and the presence endpoint stores what the device reports about itself.
 * `credentialHolder` leads from a token back to the very `Device` object it was issued for, so it
 * sees whether that device's line is open now.
 */
import { randomBytes } from 'node:crypto';
import { z } from 'zod';
import { refused } from '@/domain/calls/liveError';
import { decodeDevicePresenceReport } from '@/domain/calls/ringing/devicePresence';
import { accept } from '../../../accept';
import { perAccount } from '../../../account';
import { type Call, post } from '../../../endpoint';
import { type Device, deviceOf } from './device';

const credentialMs = 60 * 60_000;

const credentialsOf = perAccount(() => new Map<string, { device: Device; expiresAt: number }>());

const VoiceSessionRequest = z.object({
  deviceId: z.string().min(1),
  deviceLabel: z.string().min(1).optional(),
});

const AlertPushRegistration = z.object({
  deviceId: z.string().min(1),
  platform: z.string(),
  token: z.string().nullable(),
});

export const registrationEndpoints = [
  post('/v1/voice/session', ({ actor, body }) => {
    const { deviceId, deviceLabel } = accept(VoiceSessionRequest, body, 'Name this device.');
    const device = deviceOf(actor, deviceId);
    // A session without a label keeps the one the device already had.
    device.label = deviceLabel ?? device.label;
    const token = randomBytes(24).toString('base64url');
    const expiresAt = Date.now() + credentialMs;
    credentialsOf(actor).set(token, { device, expiresAt });
    return { token, expiresAt };
  }),
  post('/v1/devices/presence', ({ actor, body }) => {
    const presence = decodeDevicePresenceReport(body, Date.now());
    // `deviceOf` creates a device it does not know, so presence may be reported before the first
    // voice session.
    deviceOf(actor, presence.deviceId).presence = presence;
  }),
  // The sandbox sends no alerts: the simulated phone is handed them by `tapAlert`.
  post('/v1/devices/alert-push', ({ body }) => {
    accept(AlertPushRegistration, body, 'Invalid alert registration.');
  }),
];

/** The device behind a request on the line. A line that is open outlasts its credential. */
export function credentialHolder({ sandbox, headers }: Call): Device {
  const token = headers.get('Authorization')?.replace(/^Bearer /, '') ?? '';
  // The phone's requests on the line carry just the token and name no account, so the accounts are
  // searched one by one.
  for (const person of sandbox.accounts.values()) {
    const issued = credentialsOf(person).get(token);
    // A token issued at 12:00 expires at 13:00. With the line still open at 13:10 its reports are
    // accepted; once the line has closed, the same token gets the 401.
    if (issued && (issued.device.line || Date.now() < issued.expiresAt)) return issued.device;
  }
  throw refused(401, 'This device is not registered for calls.');
}
