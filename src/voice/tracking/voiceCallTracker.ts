import { answeredTooLate, type SyncedCall, type WorkspaceSnapshot } from '@/domain';
import { legIsOver, type ActiveCall, type SystemCallCleanup, type VoiceState } from '@/native';
import type { DropMap } from '@/presentation';
import { createStore, fieldSetter, shareStructure, type Update } from '@/state';
import { showSnackbar } from '@/ui';
import { endVoice } from '../device/voiceLeg';
import { getVoiceState } from '../device/voiceStore';
import { createOutgoingCallSetup, type OutgoingCallSetup } from '../placing/outgoingCallSetup';
import { ignoreFailure } from '../settlement';
import { reconcileActiveVoiceCall } from './activeVoiceCall';
import { createCallErrorNotice, type NoticeChange } from './callErrorNotice';
import { callOfLegHasEnded, describedVoiceCalls, shouldClearActiveVoiceCall } from './callOfLeg';

/** Writes the one sentence that the phone shows to its owner, here always of a call on this device. */
export type SetError = (update: Update<string | null>) => void;

export type SyncedCalls = Pick<WorkspaceSnapshot, 'calls' | 'lines'>;

export type TrackedCall = {
  activeCall: ActiveCall | null;
  speaker: boolean;
  /** Absent until the phone has said. */
  callNotificationsReady: boolean | undefined;
  systemCallCleanup: SystemCallCleanup;
  /** The calls whose leg failed on this device, by the leg's `sid`. */
  droppedCalls: DropMap;
};

/** How the dial, the end, presence and the sync reach the personal phone's active call. */
export type VoiceCallTracker = {
  /** The call being dialed, which the sync may not have brought yet. */
  dialing?: SyncedCall;
  requestPresence?(): void;
  /** As it is now, which may be newer than what was drawn. */
  activeCall(): ActiveCall | null;
  watchOutgoingSetup: OutgoingCallSetup['watch'];
  cancelOutgoingSetup: OutgoingCallSetup['cancel'];
  followOutgoingSetup: OutgoingCallSetup['follow'];
  holdsOutgoingSetup: OutgoingCallSetup['holds'];
  confirmCallEnd(call: SyncedCall): void;
  /** For every workspace from the network: lets go of the calls that no longer need this device. */
  dropEnded(workspace: SyncedCalls): void;
  /** For every workspace from the network: brings the leg and the active call in step with it. */
  reconcileVoice(workspace: SyncedCalls): void;
  cancelWorkspaceReconcile(): void;
  resetAccount(): void;
};

const noCall: TrackedCall = {
  activeCall: null,
  speaker: false,
  callNotificationsReady: undefined,
  systemCallCleanup: null,
  droppedCalls: new Map(),
};

export type CallTracking = ReturnType<typeof createCallTracking>;

/** The call state of one phone, and the side of its tracking that follows the sync. */
export function createCallTracking(setError: SetError) {
  const store = createStore(noCall);
  const setup = createOutgoingCallSetup();
  const errorNotice = createCallErrorNotice();
  const setCall = fieldSetter(store, 'activeCall');
  let generation = 0;
  let hungUpSid: string | undefined;

  function setActiveCall(update: Update<ActiveCall | null>): void {
    setCall((shown) =>
      shareStructure(shown, typeof update === 'function' ? update(shown) : update),
    );
  }

  /** A ring that was over needs no notice, which would stand there while somebody else talks. */
  function tell(text: string): void {
    if (answeredTooLate(text)) showSnackbar({ message: text });
    else setError(text);
  }

  function withdraw({ withdraw: text }: NoticeChange): void {
    if (text) setError((shown) => (shown === text ? null : shown));
  }

  function reconcile(state: VoiceState, synced: SyncedCalls, source: 'voice' | 'workspace'): void {
    const calls = describedVoiceCalls(synced.calls, tracker.dialing);
    const context = { calls, lines: synced.lines, now: Date.now(), source };
    setActiveCall((shown) => reconcileActiveVoiceCall(shown, state, context));
  }

  async function hangUpEndedLeg(sid: string | undefined): Promise<void> {
    if (sid === hungUpSid) return;
    hungUpSid = sid;
    try {
      await endVoice(sid);
    } catch {
      const state = await getVoiceState().catch(ignoreFailure);
      if (sid !== hungUpSid) return;
      if (!state)
        setError("Couldn't confirm call cleanup on this device. Check your phone's call controls.");
      else if (state.sid === sid && !legIsOver(state.status))
        setError("Couldn't close the call on this device. End it from your phone's call controls.");
    }
  }

  async function reconcileLeg(workspace: SyncedCalls): Promise<void> {
    const began = ++generation;
    const state = await getVoiceState().catch(ignoreFailure);
    if (began !== generation || !state || legIsOver(state.status)) return;
    if (callOfLegHasEnded(workspace.calls, state.sid)) await hangUpEndedLeg(state.sid);
    else if (!setup.follow(state)) reconcile(state, workspace, 'workspace');
  }

  const tracker: VoiceCallTracker = {
    activeCall: () => store.get().activeCall,
    watchOutgoingSetup: setup.watch,
    cancelOutgoingSetup: setup.cancel,
    followOutgoingSetup: setup.follow,
    holdsOutgoingSetup: setup.holds,
    confirmCallEnd: (call) => withdraw(errorNotice.confirmEnd(call)),
    dropEnded({ calls }) {
      setup.reconcileServerCalls(calls);
      if (tracker.dialing && shouldClearActiveVoiceCall(calls, tracker.dialing))
        tracker.dialing = undefined;
      setActiveCall((shown) => (shown && shouldClearActiveVoiceCall(calls, shown) ? null : shown));
    },
    reconcileVoice(workspace) {
      withdraw(errorNotice.reconcileCalls(workspace.calls));
      void reconcileLeg(workspace);
    },
    cancelWorkspaceReconcile() {
      generation++;
    },
    resetAccount() {
      generation++;
      hungUpSid = tracker.dialing = undefined;
      setup.reset();
      store.set(noCall);
    },
  };

  return { store, tracker, errorNotice, setActiveCall, tell, withdraw, reconcile };
}
