import { getDeviceId, heldSession, request } from '@/api';
import { phoneIsFree } from '@/native';
import { disposeVoice } from './device/deviceVoice';
import { voiceStateOnceLetGo } from './device/systemRelease';
import { resumeNativeFollowing } from './device/voiceStore';
import { leavePresence, presenceReported } from './presence/leaving';
import { signedOutPresence } from './presence/presenceReport';
import { within } from './settlement';

const CLEANUP_REQUEST_MS = 8000;
const CLEANUP_DEADLINE_MS = 10_000;

export type SessionActions = { signOut(): Promise<void>; signOutOtherDevices(): Promise<void> };

/** The session's own two actions, and whether the phone shows a call or has one left to clean up. */
export type SessionActionContext = SessionActions & { callInProgress: boolean };

/** The session's actions as the phone offers them: never during a call. */
export function sessionActions(context: SessionActionContext): SessionActions {
  async function refuseDuringCall(sentence: string): Promise<void> {
    if (context.callInProgress || !phoneIsFree(await voiceStateOnceLetGo()))
      throw new Error(sentence);
  }
  const confirmCanRevoke = () => refuseDuringCall('End your current call before signing out.');

  return {
    async signOut() {
      await confirmCanRevoke();
      // The session may end by itself during the clean-up, and somebody else sign in.
      const isHeld = heldSession();
      const stay = leavePresence(isHeld);
      try {
        await signOutAfterBestEffortCleanup({
          getDeviceId,
          async markUnavailable(id) {
            await within(CLEANUP_REQUEST_MS, presenceReported());
            if (isHeld()) await tellService('/v1/devices/presence', signedOutPresence(id));
          },
          forgetScreening: (id) =>
            tellService('/v1/contacts/screening', { deviceId: id, numbers: [] }),
          disposeVoice,
          confirmCanRevoke,
          async revokeSession() {
            if (isHeld()) await context.signOut();
          },
        });
      } catch (error) {
        // The account stays, and so does a call that rang meanwhile: its end must be heard.
        resumeNativeFollowing();
        stay();
        throw error;
      }
    },
    async signOutOtherDevices() {
      await refuseDuringCall('End your current call before changing signed-in devices.');
      await context.signOutOtherDevices();
    },
  };
}

function tellService(path: string, body: object): Promise<unknown> {
  return request(path, body, AbortSignal.timeout(CLEANUP_REQUEST_MS));
}

export type SignOutSteps = {
  getDeviceId(): Promise<string>;
  markUnavailable(deviceId: string): Promise<unknown>;
  forgetScreening(deviceId: string): Promise<unknown>;
  disposeVoice(): Promise<void>;
  confirmCanRevoke(): Promise<void>;
  revokeSession(): Promise<void>;
  cleanupDeadlineMs?: number;
};

/** Says goodbye while the session still holds; a service that doesn't answer can't prevent leaving. */
export async function signOutAfterBestEffortCleanup(steps: SignOutSteps): Promise<void> {
  const { cleanupDeadlineMs = CLEANUP_DEADLINE_MS } = steps;
  const told = steps
    .getDeviceId()
    .then((id) => Promise.allSettled([steps.markUnavailable(id), steps.forgetScreening(id)]));
  await within(cleanupDeadlineMs, Promise.allSettled([told, steps.disposeVoice()]));
  await steps.confirmCanRevoke();
  await steps.revokeSession();
}
