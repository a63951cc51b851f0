/*
 * Waits until the phone's voice leg carries audio for one given admission, and fails as soon as a
 * state rules that out. States come from a subscription and from one direct read, and both go
 * through the same inspection. The first verdict settles the promise, and a time limit covers the
 * states that decide nothing.
 */
import { failureMessage } from '@/domain';
import { isOutOfCall, type RoomAdmission, type VoiceState } from '@/native';
import { within } from '../settlement';

const AUDIO_READY_MS = 20_000;

type Voice = {
  subscribeVoiceState(subscriber: (state: VoiceState) => void): () => void;
  getVoiceState(): Promise<VoiceState>;
};

/** Gives the first state in which the audio of this very admission flows. */
export async function waitForVoiceAudioReady(
  admission: RoomAdmission,
  voice: Voice,
): Promise<VoiceState> {
  // Replaced while the promise is being built, which happens synchronously, so the cleanup below
  // finds the real one.
  let unsubscribe = () => {};
  const ready = new Promise<VoiceState>((resolve, reject) => {
    let received = 0;
    function inspect(state: VoiceState) {
      const obstacle = obstacleTo(admission, state);
      if (obstacle) reject(new Error(obstacle));
      else if (carries(admission, state)) resolve(state);
    }
    unsubscribe = voice.subscribeVoiceState((state) => {
      received++;
      inspect(state);
    });
    // Taken after subscribing, so a state delivered during the subscription itself doesn't discard
    // the read. If the count goes from 1 to 2 while the read is under way, the read is older and
    // is dropped.
    const receivedBefore = received;
    voice.getVoiceState().then(
      (state) => received === receivedBefore && inspect(state),
      (cause: unknown) =>
        reject(new Error(failureMessage(cause, 'Call audio could not be checked.'), { cause })),
    );
  });

  // An empty result means that the time ran out. The subscription ends on success, refusal and
  // timeout alike.
  const state = await within(AUDIO_READY_MS, ready).finally(() => unsubscribe());
  if (state) return state;
  throw new Error(
    'Call audio is not ready here. Your other device keeps the call. Update Zandle if this continues.',
  );
}

function obstacleTo(admission: RoomAdmission, state: VoiceState): string | undefined {
  const { mediaGeneration, participantIdentity } = state;
  if (isOutOfCall(admission.callId, state))
    return 'This device could not prepare the call. Your other device keeps the call.';
  // A field that is still undefined is no mismatch. With an admission of generation 2, undefined
  // keeps waiting and 3 refuses.
  const isAnother =
    (mediaGeneration !== undefined && mediaGeneration !== admission.generation) ||
    (participantIdentity !== undefined && participantIdentity !== admission.participantIdentity);
  return isAnother ? 'This device call admission changed.' : undefined;
}

/**
 * Stricter than the check for obstacles: here an undefined generation or identity doesn't pass, so
 * audio of an unidentified leg is not accepted.
 */
function carries(admission: RoomAdmission, state: VoiceState): boolean {
  return (
    state.sid === admission.callId &&
    state.status === 'connected' &&
    state.audioReady === true &&
    state.mediaGeneration === admission.generation &&
    state.participantIdentity === admission.participantIdentity
  );
}
