import { failureMessage, type SyncedCall } from '@/domain';
import type { VoiceState } from '@/native';
import { pause } from '@/platform/pause';
import { post, postForAdmission, thenSent, type AccountPath } from '../callRequests';
import { callingDevice, prepareOwnerRoomDevice } from '../device/deviceVoice';
import {
  authorizeOutgoingMicrophone,
  connectVoice,
  endVoice,
  endVoicePlacement,
  onPlacementEnded,
  startVoicePlacement,
  voicePlacementEnded,
} from '../device/voiceLeg';
import { getVoiceState } from '../device/voiceStore';
import { isCallEndMissing, isCallEndRefused, unconfirmedCallEnd } from '../ending/endFailures';
import { hangUpAndEnd } from '../ending/hangUpAndEnd';
import { ignoreFailure } from '../settlement';
import { dispatchDirectVoiceCall, OutgoingCallEnded } from './dispatchDirectVoiceCall';
import type { OutgoingCallSetup, SetupAttempt } from './outgoingCallSetup';

/** How long the service's record of an end may be behind the phone. */
const RECORD_COMES_MS = 3000;

/** How an account shows a call that it is dialing. */
export type DialedCallView = {
  /** Show the call as the phone has its leg now. */
  onLeg(state: VoiceState): void;
  /** Its end is asked for: show it as over, unless another call is shown. */
  ending(): void;
  /** The owner has ended it here: where it is shown, show it as over. */
  hungUp(): void;
  /** Nobody has confirmed its end: show it so, unless another call is shown. */
  endInDoubt(): void;
  /** The dial has ended it on the service. */
  ended(): void;
  /** Show it again, as over, in place of the call that had taken the device. */
  restored(replacement: VoiceState): void;
  /** It is gone for certain: take it and its notice away. */
  released(): void;
  showError(sentence: string): void;
  showUnconfirmedEnd(): void;
};

/** One direct call of the personal account or of a shared one. */
export type DirectDial = {
  /** The personal account, whose voice session carries every call of this device. */
  accountId: string;
  destination: string;
  path: AccountPath;
  /** The call is still this phone's to place, to show and to end, whichever account is shown. */
  inScope(): boolean;
  /** Throws unless `inScope`. */
  assertScope(): void;
  setup: Pick<OutgoingCallSetup, 'watch' | 'follow'>;
  create(): Promise<SyncedCall>;
  /** The owner has hung up before the service answered: the same order is another call from now on. */
  giveUp(): void;
  /** The service has created the call. Unless the owner has hung up, this device is about to connect it. */
  dialing(call: SyncedCall, hungUp: boolean): DialedCallView;
  refresh(): Promise<unknown>;
};

type Watched = {
  attempt: SetupAttempt;
  view: DialedCallView;
  end(): Promise<void>;
  /** Lets nobody wait for the end, and tells if it stays in doubt. */
  endLater(): void;
};

/** Gives the call, or nothing when the owner ended it during its setup. */
export async function dialDirect(dial: DirectDial): Promise<SyncedCall | null> {
  const { destination, assertScope, setup } = dial;
  let placementId: string | undefined;
  let watched: Watched | undefined;

  /** The outcome of a step, unless the owner hangs up first: then nobody waits for it any more. */
  async function unlessHungUp<Value>(step: Promise<Value>): Promise<Value> {
    let stop = () => {};
    const hungUp = new Promise<never>((_, reject) => {
      if (placementId) stop = onPlacementEnded(placementId, () => reject(new OutgoingCallEnded()));
    });
    return Promise.race([step, hungUp]).finally(() => stop());
  }

  try {
    return await dispatchDirectVoiceCall({
      prepare: async () => (await prepareOwnerRoomDevice(dial.accountId, assertScope)).prepared,
      authorizeMicrophone: authorizeOutgoingMicrophone,
      isCanceled: () => watched?.attempt.isCanceled() ?? false,
      async place() {
        assertScope();
        const display = { displayName: destination, displayHandle: destination };
        placementId = await startVoicePlacement(display);
        return { failed: () => endVoicePlacement(placementId) };
      },
      async create() {
        const created = dial.create();
        try {
          return await unlessHungUp(created);
        } catch (error) {
          if (error instanceof OutgoingCallEnded) {
            dial.giveUp();
            void endUnjoined(created, dial);
          }
          throw error;
        }
      },
      async connect(call) {
        // So far only the owner can have ended it, with an End that knew no call to cancel.
        const hungUp = async () =>
          placementId !== undefined && (await voicePlacementEnded(placementId));
        const endedAtOnce = await hungUp();
        assertScope();
        watched = watchCall(call, dial, endedAtOnce);
        if (endedAtOnce) throw new OutgoingCallEnded();
        const { attempt } = watched;
        const body = { callId: call.id, ...(await callingDevice()) };
        const room = dial.path('/v1/calls/room');
        const admission = await unlessHungUp(postForAdmission(room, body, assertScope)).catch(
          (error: unknown) => {
            if (error instanceof OutgoingCallEnded) attempt.cancel();
            throw error;
          },
        );
        if (await hungUp()) attempt.cancel();
        if (attempt.isCanceled()) throw new OutgoingCallEnded();
        assertScope();
        await connectVoice(admission, placementId).finally(async () => {
          if (await hungUp()) attempt.cancel();
        });
      },
      getState: getVoiceState,
      onConnected(call, state) {
        assertScope();
        if (!setup.follow(state, call.id)) watched?.view.onLeg(state);
      },
      onTerminated: (call, state) => setup.follow(state, call.id),
      async endCreated(call) {
        if (!watched) return sendEnd(call, dial, () => {});
        return watched.attempt.isCanceled() ? watched.endLater() : watched.end();
      },
    });
  } catch (error) {
    const attempt = watched?.attempt;
    const ended = error instanceof OutgoingCallEnded;
    if (ended && !attempt) return null;
    if (attempt?.isCanceled() && (ended || attempt.isEndConfirmed())) return null;
    throw ended && attempt?.isCurrent() ? unconfirmedCallEnd(error) : error;
  }
}

/** No phone has joined it, so nobody has been rung. */
async function endUnjoined(created: Promise<SyncedCall>, dial: DirectDial): Promise<void> {
  const call = await created.catch(ignoreFailure);
  if (call?.mode !== 'direct') return;
  await hangUpAndEnd(
    async () => {},
    (onSent) => sendEnd(call, dial, onSent),
  );
  await dial.refresh().catch(ignoreFailure);
}

async function sendEnd({ id }: SyncedCall, dial: DirectDial, onSent: () => void): Promise<void> {
  await post(dial.path('/v1/calls/end'), { id }, thenSent(dial.assertScope, onSent));
}

function watchCall(call: SyncedCall, dial: DirectDial, hungUp: boolean): Watched {
  const view = dial.dialing(call, hungUp);
  let waiting: Promise<boolean> | undefined;
  let inDoubt = false;
  const attempt = dial.setup.watch({
    callId: call.id,
    isCurrentAccount: dial.inScope,
    end: requestEnd,
    release: view.released,
    hungUp: view.hungUp,
    restoreAfterReplacement(state) {
      view.restored(state);
      if (inDoubt) tellDoubt();
      else void staysInDoubt();
    },
    finish(state, canceled) {
      const { error } = state;
      if (!canceled && !error) return void endUnlessRecorded(state);
      if (!canceled && error) view.showError(failureMessage({ message: error }, error));
      endLater();
    },
  });

  if (hungUp) attempt.cancel();

  async function requestEnd(onSent: () => void): Promise<void> {
    let sent = false;
    try {
      await sendEnd(call, dial, () => {
        sent = true;
        onSent();
      });
    } catch (error) {
      inDoubt = !isCallEndRefused(error) || (sent && isCallEndMissing(error));
      if (inDoubt && attempt.isCurrent()) view.endInDoubt();
      await attempt.releaseMissing(error, sent, { endVoice, getVoiceState });
      throw error;
    } finally {
      // Only the service's own record of the call lets the setup go.
      if (attempt.isCurrent()) dial.refresh().catch(ignoreFailure);
    }
  }

  /** Mostly the other side has ended it, or hasn't answered, and this phone is the first to know. */
  async function endUnlessRecorded(state: VoiceState): Promise<void> {
    view.onLeg(state);
    if (await staysInDoubt()) endLater();
  }

  /** Tells the doubt, unless the record comes in time, or the owner's own End is to tell of it. */
  function staysInDoubt(): Promise<boolean> {
    return (waiting ??= awaitRecord().finally(() => (waiting = undefined)));
  }

  async function awaitRecord(): Promise<boolean> {
    dial.refresh().catch(ignoreFailure);
    await pause(RECORD_COMES_MS);
    if (!attempt.isCurrent() || attempt.isCanceled()) return false;
    inDoubt = true;
    tellDoubt();
    return true;
  }

  function tellDoubt(): void {
    view.endInDoubt();
    view.showUnconfirmedEnd();
  }

  async function end(): Promise<void> {
    // A call that the owner has hung up comes back only if its end stays in doubt.
    if (attempt.isCurrent() && !attempt.isCanceled()) view.ending();
    await attempt.end(() => {});
    view.ended();
  }

  function endLater(): void {
    end().catch((error: unknown) => {
      if (!isCallEndRefused(error) && attempt.isCurrent()) view.showUnconfirmedEnd();
    });
  }

  return { attempt, view, end, endLater };
}
