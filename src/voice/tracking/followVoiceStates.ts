/*
 * Passes each state of the phone's leg on to telemetry, the store, the error notice, presence and
 * the active call. Every state is measured and shown first; then the outgoing setup may claim it,
 * and what it doesn't claim goes to followLeg, which reconciles or clears the active call. A timer
 * beside this matches incoming invitations against the synced calls. Both read the feed's latest
 * workspace at the moment they run, so neither works from an old copy.
 */
import { isProvisionalVoiceCall, legHasEnded, legIsOver, type VoiceState } from '@/native';
import { serviceNow } from '@/platform/serviceClock';
import { createDropWatch } from '@/presentation';
import { fieldSetter, patchStore } from '@/state';
import { track } from '@/telemetry';
import { reconcileIncomingVoice } from '../device/endedInvitations';
import { followCleanup } from '../device/systemRelease';
import { subscribeVoiceState } from '../device/voiceStore';
import { createVoicePresenceTrigger } from '../presence/presenceTriggers';
import { ignoreFailure } from '../settlement';
import { callErrorBanner } from './callErrorNotice';
import { createProvisionalRefreshGate, hasCallId } from './callOfLeg';
import type { CallTracking, SyncedCalls } from './voiceCallTracker';
import { createVoiceTelemetry } from './voiceTelemetry';

const INVITATION_RECONCILE_MS = 1000;
/**
 * Before the first workspace a leg finds no synced record, so it is shown as provisional and a
 * refresh is asked for.
 */
const nothingSynced: SyncedCalls = { calls: [], lines: [] };

/** A call can be lost while the app has no view. Only the last one has seen that it was connected. */
const watchDrop = createDropWatch();

export type VoiceFeed = {
  /** The last workspace from the network. */
  latest(): SyncedCalls | null;
  refresh(): Promise<void>;
};

type Phone = { accountId: string; feed: VoiceFeed; setNativeStatus(text: string): void };

/** Keeps the tracked call in step with the phone's leg, until the function that comes back is called. */
export function followVoiceStates(tracking: CallTracking, phone: Phone): () => void {
  const { store, tracker, setActiveCall } = tracking;
  const { accountId, feed } = phone;
  const measure = createVoiceTelemetry(track);
  const changesPresence = createVoicePresenceTrigger();
  const isNewToService = createProvisionalRefreshGate();
  const cleanup = followCleanup(fieldSetter(store, 'systemCallCleanup'));
  const synced = () => feed.latest() ?? nothingSynced;
  const refresh = () => void feed.refresh().catch(ignoreFailure);

  function showState(state: VoiceState): void {
    cleanup.follow(state);
    const drop = watchDrop(state, serviceNow());
    // The map is copied because the one in the store may be the shared empty map that a reset puts
    // back; writing into it would carry drops over to the next account.
    patchStore(store, ({ speaker, droppedCalls }) => ({
      speaker: state.speaker ?? speaker,
      callNotificationsReady: state.incomingPresentationReady,
      droppedCalls: drop ? new Map(droppedCalls).set(drop.id, drop.mark) : droppedCalls,
    }));
    const notice = tracking.errorNotice.observe(state);
    const banner = callErrorBanner(notice, drop?.mark);
    if (banner) tracking.tell(banner);
    tracking.withdraw(notice);
    if (state.warning) phone.setNativeStatus(state.warning);
  }

  function followLeg(state: VoiceState): void {
    const active = tracker.activeCall();
    if (!legIsOver(state.status)) {
      tracking.reconcile(state, synced(), 'voice');
      // States repeat while a leg is unknown to the service; the gate lets the first through, so
      // they don't each cost a refresh.
      if (isNewToService(state, synced().calls)) refresh();
    } else if (active && legHasEnded(state.status)) {
      // A leg may get its `sid` and end between two reads: its placement must go with it.
      const isUnnamed = isProvisionalVoiceCall(active) && !active.clientSid;
      // The end of a leg that names another call must not clear the one shown.
      if (state.sid && !isUnnamed && !hasCallId(active, state.sid)) return;
      refresh();
      if (!tracker.holdsOutgoingSetup(state.sid ? active.id : undefined)) setActiveCall(null);
    } else if (active && isProvisionalVoiceCall(active) && !tracker.holdsOutgoingSetup()) {
      // The leg is over without counting as ended, so just a provisional call goes; a confirmed
      // one is left to the sync.
      setActiveCall(null);
    }
  }

  const reconcileInvitations = () => reconcileIncomingVoice(synced().calls, accountId);
  // Run once at once, since the interval first fires after a full second.
  reconcileInvitations();
  const timer = setInterval(reconcileInvitations, INVITATION_RECONCILE_MS);
  const unsubscribe = subscribeVoiceState((state) => {
    measure(state);
    showState(state);
    if (changesPresence(state)) tracker.requestPresence?.();
    // Must ask the setup first: a state that it claims would otherwise also be reconciled as an
    // ordinary leg.
    if (!tracker.followOutgoingSetup(state)) followLeg(state);
  });
  // Stops listening but leaves the active call in the store.
  return () => {
    clearInterval(timer);
    unsubscribe();
    cleanup.stop();
  };
}
