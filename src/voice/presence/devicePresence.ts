/*
 * Runs the cycle that keeps a device reachable: renew the credential if it is due, report
 * presence, then enrol for alerts. The hook starts a run for a ready account and ends it on a
 * change or a sign-out. Timer, app state, network and tracker all lead to one coalesced task, so
 * updates of a run never overlap. The steps share the `run` object, and since a run can end during
 * any wait, they look at `run.alive` again before they act.
 */
import { useEffect } from 'react';
import { apiBaseUrl, getDeviceId } from '@/api';
import { dayMs, failureMessage } from '@/domain';
import { isVizezNativeError, legIsOver, vizezNative } from '@/native';
import { isAppActive, onAppStateChange } from '@/platform/foreground';
import { onNetworkChange } from '@/platform/network';
import { pause } from '@/platform/pause';
import { post } from '../callRequests';
import { waitForVoiceTeardown } from '../device/deviceVoice';
import { getVoiceState, subscribeVoiceState } from '../device/voiceStore';
import type { VoicePhoneSession } from '../tracking/useVoiceCall';
import type { VoiceCallTracker } from '../tracking/voiceCallTracker';
import { createCoalescedTask } from './coalescedTask';
import { createCredentialRenewal } from './credentialRenewal';
import { reportPresence, unlessLeaving } from './leaving';
import { registerOwnerAlerts } from './ownerAlerts';
import { presenceReport, presenceRetryDelayMs, reportedDevicePush } from './presenceReport';
import { createPushPresenceCheck } from './presenceTriggers';

const PRESENCE_INTERVAL_MS = 20_000;

type Tracker = Pick<VoiceCallTracker, 'requestPresence'>;

/** Keeps this device registered for calls, and the service told whether it can ring it. */
export function useDevicePresence(
  session: Omit<VoicePhoneSession, 'setError'>,
  tracker: Tracker,
): void {
  // Only the id is used below, so a new session object for the same account doesn't restart the
  // run.
  const { setNativeStatus } = session;
  const accountId = session.account.id;
  const ready = session.accountHydrated && session.serverAuthorized;
  useEffect(() => {
    if (!ready) return undefined;
    return unlessLeaving(() => startDevicePresence(accountId, setNativeStatus, tracker));
  }, [ready, accountId, setNativeStatus, tracker]);
}

export function startDevicePresence(
  accountId: string,
  setNativeStatus: (text: string) => void,
  tracker: Tracker,
): () => void {
  // The alert fingerprint lives here too, so a new run enrols once more.
  const run = { alive: true, enrollmentWarning: '', alertFingerprint: undefined };
  const renewal = createCredentialRenewal(accountId, () => run.alive);
  const requestPresence = createCoalescedTask(() => updatePresence().catch(showFailure));
  const requestAlerts = createCoalescedTask(updateOwnerAlerts);
  const push = createPushPresenceCheck(reportedDevicePush, requestPresence);
  const requestPushCheck = createCoalescedTask(push.check);
  let reportedAt = Date.now();

  // The order matters: a renewal comes before the report, so that the report already tells of the
  // new registration.
  async function updatePresence(): Promise<void> {
    const deviceId = await getDeviceId();
    await waitForVoiceTeardown();
    if (!run.alive) return;
    await vizezNative.bindVoiceOwner(accountId, deviceId, apiBaseUrl());
    // The state is awaited before `run.alive` is read, so a stop during that wait still prevents
    // the renewal.
    if (renewal.isDue(await getVoiceState()) && run.alive) {
      await renewal.renew(deviceId).catch((error: unknown) => {
        // A busy phone gives no warning and leaves an earlier one in place. The text is kept
        // because later updates may report without trying to renew, and would otherwise clear it.
        run.enrollmentWarning = warningOf(error) ?? run.enrollmentWarning;
        throw error;
      });
    }
    const registered = await report(deviceId).catch(async (error: unknown) => {
      const delay = presenceRetryDelayMs(error);
      if (delay === undefined || !run.alive) throw error;
      await pause(delay);
      // Reads the phone's state afresh, as it may have changed during the pause.
      return report(deviceId);
    });
    if (!run.alive) return;
    if (registered) {
      run.enrollmentWarning = '';
      requestAlerts();
    }
    setNativeStatus(run.enrollmentWarning);
  }

  /** Gives whether the device is registered. */
  async function report(deviceId: string): Promise<boolean> {
    const state = await getVoiceState();
    const presence = await presenceReport(deviceId, state);
    // Nothing is awaited between this check and the post, so a run that has ended sends no report
    // after the goodbye of a sign-out.
    if (!run.alive) return false;
    await reportPresence(presence);
    // Reached only if the service took the report. A failed one counts neither here nor for
    // `reportedAt`.
    push.delivered(presence.push);
    reportedAt = Date.now();
    return state.registered === true;
  }

  function showFailure(error: unknown): void {
    const warning = warningOf(error);
    if (warning && run.alive) setNativeStatus(warning);
  }

  // A failure here shows no warning. The fingerprint then stays as it was, so the next report of a
  // registered device tries again.
  async function updateOwnerAlerts(): Promise<void> {
    const current = () => run.alive && isAppActive();
    if (!current() || !(await getVoiceState()).registered) return;
    await registerOwnerAlerts({
      run,
      deviceId: await getDeviceId(),
      current,
      state: vizezNative.getAlertPushState,
      requestPermission: vizezNative.requestAlertPushPermission,
      send: (body, guard) => post('/v1/devices/alert-push', body, guard),
    });
  }

  tracker.requestPresence = requestPresence;
  const unsubscribe = subscribeVoiceState(({ status }) => {
    if (legIsOver(status)) requestPushCheck();
  });
  const interval = setInterval(requestPresence, PRESENCE_INTERVAL_MS);
  const stopAppState = onAppStateChange(requestPresence);
  // A phone that says nothing for a week isn't rung any more, and in a pocket no timer runs.
  const stopNetwork = onNetworkChange(() => {
    // The distance counts in both directions, in case the phone's clock was set back.
    if (Math.abs(Date.now() - reportedAt) >= dayMs) requestPresence();
  });
  const alertChanges = vizezNative.onAlertPushState(requestAlerts);
  requestPresence();

  return () => {
    run.alive = false;
    // A newer run may have put its own function there, which has to stay.
    if (tracker.requestPresence === requestPresence) tracker.requestPresence = undefined;
    unsubscribe();
    clearInterval(interval);
    stopAppState();
    stopNetwork();
    alertChanges.remove();
  };
}

/** A call in the way passes by itself, and is nothing to warn of. */
function warningOf(error: unknown): string | undefined {
  if (isVizezNativeError(error, 'VOICE_BUSY')) return undefined;
  return failureMessage(error, 'Incoming calls are unavailable on this device.');
}
