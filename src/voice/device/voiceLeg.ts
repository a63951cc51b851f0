/*
 * Carries out one call's steps on the phone: placing, connecting, answering, ending, muting,
 * routing its sound and sending digits. What a step requires is checked before the phone is
 * touched: the contract version before a call is placed, connected or answered, a running leg
 * before muting, choosing an endpoint or sending a digit. An outgoing call begins with a
 * placement, whose id can then go to the connection or to the function that ends it. Several steps
 * finish by reading the state again, and they fail if that read fails.
 */
import {
  androidConversations,
  androidModule,
  connectAndroidVoice,
  createNativeCallControls,
  keptSystemCallId,
  legIsOver,
  muteAndroidVoice,
  nativeContractVersion,
  vizezNativeBinding,
  VizezNativeError,
  wasHungUp,
  type AndroidModule,
  type RoomAdmission,
  type VoiceState,
} from '@/native';
import { requestMicrophonePermission } from '@/platform/microphone';
import { ignoreFailure } from '../settlement';
import { voiceStateOnceLetGo } from './systemRelease';
import { requireIdle } from './voiceSession';
import { getVoiceState, readVoiceStateSnapshot, subscribeVoiceState } from './voiceStore';

/**
 * Looked up at each use and not at import, so these functions can be loaded before a phone is
 * plugged in.
 */
const native = () => vizezNativeBinding().module;
const controls = () => createNativeCallControls({ native: native(), getState: getVoiceState });

export async function requireRoomContract(): Promise<void> {
  if ((await native().getNativeContract()).version !== nativeContractVersion) {
    const sentence = 'Install the latest native Zandle build for room calling.';
    throw new VizezNativeError('NATIVE_OUTDATED', sentence);
  }
}

export async function supportedMediaBackends(): Promise<string[]> {
  return (await native().getNativeContract()).mediaBackends;
}

/**
 * Gives back the very state it checked, so a caller can take the system call's id from the reading
 * that showed a running leg.
 */
async function requireCurrentCall(sentence: string): Promise<VoiceState> {
  const state = await getVoiceState();
  if (legIsOver(state.status)) throw new VizezNativeError('NO_CALL', sentence);
  return state;
}

/** For a call that is entered by answering its ring: a phone on another call would turn that away. */
export async function requireNoOtherCall(callId: string): Promise<void> {
  // The wait ends after three seconds even if Android still holds the old call; requireIdle then
  // judges that state.
  const state = await voiceStateOnceLetGo();
  // The ringing call itself is not in its own way, so its sid skips the idle check.
  if (state.sid !== callId) requireIdle(state);
}

export async function authorizeOutgoingMicrophone(): Promise<void> {
  if (!(await requestMicrophonePermission()).granted)
    throw new VizezNativeError('MICROPHONE_DENIED', 'Allow microphone access in Settings.');
}

/**
 * True without an Android module, where there is nothing to ask for.
 */
export async function requestCallNotificationPermission(): Promise<boolean> {
  const android = androidModule();
  if (!android) return true;
  const granted = await android.requestCallNotificationPermission();
  await getVoiceState();
  return granted;
}

/** Has the system show an outgoing call before the service knows of it. Gives the system call's id. */
export async function startVoicePlacement(display: {
  displayName: string;
  displayHandle: string;
}): Promise<string> {
  await requireRoomContract();
  await androidConversations();
  // The steps above come first because from here on a failure has to take a call off the phone
  // again.
  const placementId = await native().startVoicePlacement(display);
  try {
    await getVoiceState();
  } catch (error) {
    // The caller never learns the id, so nobody else could take this call off the phone.
    await endVoicePlacement(placementId).catch(ignoreFailure);
    throw error;
  }
  return placementId;
}

/**
 * Does nothing without an id, so a caller can pass on what it has even when no placement was made.
 */
export async function endVoicePlacement(placementId?: string, reason = 'failed'): Promise<void> {
  if (placementId) await native().endVoicePlacement(placementId, reason);
}

/** Whether somebody has hung up on the placement itself, whatever the phone is doing by now. */
export async function voicePlacementEnded(placementId: string): Promise<boolean> {
  const { status } = await readVoiceStateSnapshot();
  return wasHungUp(placementId, status, (await androidConversations()).snapshot());
}

/** Runs the function once somebody has hung up on the placement. What comes back ends the watch. */
export function onPlacementEnded(placementId: string, ended: () => void): () => void {
  // Each notification starts a check of its own, so `ended` can run more than once, also from a
  // check that was under way when the watch ended. A check that fails is dropped, and the next
  // notification tries again.
  return subscribeVoiceState(() => {
    void voicePlacementEnded(placementId).then((over) => over && ended(), ignoreFailure);
  });
}

export async function connectVoice(admission: RoomAdmission, placementId?: string): Promise<void> {
  await requireRoomContract();
  // A matching contract version doesn't tell which media backends are built in, so the admission's
  // own is looked up before anything connects.
  if (!(await supportedMediaBackends()).includes(admission.media.backend)) {
    const sentence = 'Install a Zandle build that supports this call.';
    throw new VizezNativeError('NATIVE_OUTDATED', sentence);
  }
  const library = await androidConversations();
  const phone = { native: native(), library, getState: readVoiceStateSnapshot };
  await connectAndroidVoice(admission, phone, placementId);
  await getVoiceState();
}

export async function answerVoice(sid?: string, guard?: () => void): Promise<void> {
  await requireRoomContract();
  await controls().answerVoice(sid, guard);
}

export function endVoice(sid?: string, guard?: () => void): Promise<void> {
  return controls().endVoice(sid, guard);
}

/** Tries again to end a system call that Android kept after its leg was over. */
export async function retrySystemCallEnd(systemCallId: string): Promise<void> {
  const android = androidModule();
  if (!android) throw new VizezNativeError('UNAVAILABLE', 'Only Android needs a call ended here.');
  await retryRetainedSystemCall(systemCallId, android);
  await getVoiceState();
}

async function retryRetainedSystemCall(
  systemCallId: string,
  android: AndroidModule,
): Promise<void> {
  // Read afresh, because the call may be gone, or another one kept, since the caller got its id.
  // Only the id that is kept now is tried again.
  if (keptSystemCallId(await getVoiceState()) !== systemCallId)
    throw new Error('The call is no longer available.');
  await android.retrySystemCallEnd(systemCallId);
}

export async function muteVoice(muted: boolean): Promise<void> {
  const { systemCallId } = await requireCurrentCall('There is no active call to mute.');
  await muteAndroidVoice(await androidConversations(), systemCallId, muted);
  await getVoiceState();
}

export async function toggleVoiceMute(): Promise<void> {
  // The check for a running call is left to muteVoice, which reads the state once more.
  await muteVoice(!(await getVoiceState()).muted);
}

export function speakerVoice(on: boolean): Promise<void> {
  return native().speakerVoice(on);
}

/** Gives whether the speaker is on now, which need not be what was asked for. */
export async function selectSpeakerRoute(wanted: boolean): Promise<boolean> {
  await speakerVoice(wanted);
  // The wanted value stands in only where the state says nothing of the speaker; a reported false
  // is kept.
  return (await getVoiceState()).speaker ?? wanted;
}

export async function selectVoiceAudioEndpoint(endpointId: string): Promise<void> {
  await requireCurrentCall('There is no call to route.');
  await native().selectVoiceAudioEndpoint(endpointId);
  await getVoiceState();
}

export async function sendDigit(digit: string): Promise<void> {
  // Exactly one key: '12' and '' are refused here, before the phone's state is read.
  if (!/^[0-9*#]$/.test(digit))
    throw new VizezNativeError('INVALID_ARGUMENT', 'Invalid keypad digit.');
  await requireCurrentCall('There is no call for keypad input.');
  await native().sendDigit(digit);
}

/**
 * Rejects without touching the phone, since no browser holds back the sound here.
 */
export async function retryVoicePlayback(): Promise<void> {
  throw new Error('Resume audio is only needed when a web browser blocks playback.');
}

export async function retryVoiceMedia(): Promise<void> {
  throw new Error('Microphone recovery is only needed when a web browser blocks access.');
}
