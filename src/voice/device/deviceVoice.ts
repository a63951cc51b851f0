import { z } from 'zod';
import { apiBaseUrl, getDeviceId, nativeDeviceProof, requestSchema, voiceDeviceLabel } from '@/api';
import { androidModule, idleVoiceState, vizezNative, vizezNativeBinding } from '@/native';
import { appIdentity } from '@/platform/appIdentity';
import { ignoreFailure } from '../settlement';
import { createVoiceRegistrationGate, rotateRegisteredVoice } from './registrationGate';
import { voiceStateOnceLetGo } from './systemRelease';
import { requireRoomContract, supportedMediaBackends } from './voiceLeg';
import { createVoiceSession, type OutgoingVoice, type VoiceCredential } from './voiceSession';
import {
  getVoiceState,
  publishVoiceState,
  resumeNativeFollowing,
  stopNativeFollowing,
} from './voiceStore';

const gate = createVoiceRegistrationGate({
  getState: getVoiceState,
  register: (token) => vizezNativeBinding().module.registerVoice(token),
  disconnect: async () => androidModule()?.disconnectVoiceIfIdle(),
});

const session = createVoiceSession({
  async bindOwner({ accountId, deviceId }) {
    await requireRoomContract();
    // Voice that is used again after a disposal must be heard again, or no ring would show.
    resumeNativeFollowing();
    return vizezNative.bindVoiceOwner(accountId, deviceId, apiBaseUrl());
  },
  getState: voiceStateOnceLetGo,
  register: gate.registerVoice,
  refreshRegistered: (token) => rotateRegisteredVoice(token, androidModule(), getVoiceState),
  disconnect: disconnectRegisteredVoice,
});

async function disconnectRegisteredVoice(): Promise<void> {
  await vizezNativeBinding().module.disconnectVoice();
  gate.reset();
  publishVoiceState(idleVoiceState);
}

export const beginOutgoingVoice = session.beginOutgoing;
export const refreshVoiceCredential = session.refreshCredential;
export const waitForVoiceTeardown = session.waitForTeardown;

const owner = { current: '' };

/** The account whose voice session this is, from its first view until another account comes. */
export const voiceAccountId: { readonly current: string } = owner;

/** Android may end the app's view: the account's calls go on, and the phone rings for it. */
export function giveVoiceTo(accountId: string): void {
  if (owner.current && owner.current !== accountId) void disposeVoice();
  owner.current = accountId;
}

/** Takes this device off the voice service; never fails. */
export async function disposeVoice(): Promise<void> {
  stopNativeFollowing();
  await session.close(disconnectRegisteredVoice).catch(ignoreFailure);
}

/** A credential without a usable expiry still registers, and is never taken for fresh. */
const IssuedCredential = z.object({
  token: z.string(),
  expiresAt: z.number().catch(0),
});

export async function requestVoiceCredential(
  device: { deviceId: string; durablePush?: boolean },
  guard?: () => void,
): Promise<VoiceCredential> {
  const body = {
    ...device,
    mediaBackends: await supportedMediaBackends(),
    deviceLabel: voiceDeviceLabel(),
    appVariant: appIdentity.appVariant,
    ...(await nativeDeviceProof()),
  };
  return requestSchema('/v1/voice/session', IssuedCredential, body, undefined, guard);
}

/** How a request names this device. */
export type CallingDevice = { deviceId: string; deviceProof?: unknown };

export async function callingDevice(): Promise<CallingDevice> {
  return { deviceId: await getDeviceId(), ...(await nativeDeviceProof()) };
}

/** Registers this device if need be and holds it for one call. The caller must release `prepared`. */
export async function prepareOwnerRoomDevice(
  accountId: string,
  guard: () => void,
): Promise<{ device: CallingDevice; prepared: OutgoingVoice }> {
  const device = await callingDevice();
  const { deviceId } = device;
  guard();
  const issue = () => requestVoiceCredential({ deviceId }, guard);
  return { device, prepared: await beginOutgoingVoice({ accountId, deviceId }, issue) };
}
