import { askedAgainWhenLost, failureStatus } from '@/api';
import type { SyncedCall } from '@/domain';
import { isOutOfCall, type RoomAdmission, type VoiceState } from '@/native';
import { post, postForAdmission, postForCall, thenSent, type AccountPath } from '../callRequests';
import { prepareOwnerRoomDevice } from '../device/deviceVoice';
import { authorizeOutgoingMicrophone, connectVoice } from '../device/voiceLeg';
import { getVoiceState, subscribeVoiceState } from '../device/voiceStore';
import { isUnknownOutcome } from '../ending/endFailures';
import { ignoreFailure } from '../settlement';
import { waitForVoiceAudioReady } from './audioReady';

/** Throws to stop an action: "dispatch" comes before a request leaves, "media" before a step on the phone. */
export type ActionGuard = (phase: 'dispatch' | 'media') => void;

/** This device is in the call's room, unless its owner has hung up by now. */
export type RoomEntry = { call: SyncedCall; state: VoiceState };

type RoomStep = {
  /** The personal account, whose voice session carries every call of this device. */
  accountId: string;
  callId: string;
  path: AccountPath;
};

export type RoomJoin = RoomStep & {
  transition: '/v1/calls/join' | '/v1/calls/takeover';
  body: { requestId: string; action?: string; revision?: number };
  guard: ActionGuard;
};

export type RoomMove = RoomStep & { requestId: string; guard(): void };

/** Joins a room call or takes it over. What the service may have begun is undone on a failure. */
export async function joinOwnerRoom(join: RoomJoin): Promise<RoomEntry> {
  const { path, body } = join;
  const dispatch = () => join.guard('dispatch');
  const media = () => join.guard('media');
  dispatch();
  // First, or the caller would be taken from the assistant by somebody whom they can't hear.
  await authorizeOutgoingMicrophone();
  const { device, prepared } = await prepareOwnerRoomDevice(join.accountId, dispatch);
  const here = { callId: join.callId, ...device };
  let sent = false;
  let call: SyncedCall | undefined;
  let admission: RoomAdmission | undefined;
  async function leave() {
    const leaving = { ...here, requestId: body.requestId, ...(admission && seatOf(admission)) };
    const state = await getVoiceState().catch(ignoreFailure);
    // Whoever isn't in the call may always say so, also when the account has been left meanwhile.
    const guard = state && isOutOfCall(join.callId, state) ? undefined : media;
    await post(path('/v1/calls/leave'), leaving, guard).catch(ignoreFailure);
  }
  try {
    const markSent = thenSent(dispatch, () => (sent = true));
    const step = { ...body, ...here };
    call = await askedAgainWhenLost(() => postForCall(path(join.transition), step, markSent));
    admission = await postForAdmission(path('/v1/calls/room'), here, media);
    media();
    await connectVoice(admission);
    media();
    const state = await getVoiceState();
    media();
    // Whoever hangs up before the audio is there leaves the service waiting for this device.
    if (isOutOfCall(join.callId, state)) await leave();
    return { call, state };
  } catch (error) {
    const refused = (failureStatus(error) ?? 500) < 500;
    if (call || (sent && !refused)) await leave();
    throw error;
  } finally {
    prepared.release();
  }
}

/** Moves a room call here. The other device keeps it until this one's audio has been ready twice. */
export async function moveOwnerRoom(move: RoomMove): Promise<RoomEntry> {
  const { callId, requestId, path, guard } = move;
  guard();
  await authorizeOutgoingMicrophone();
  const { device, prepared } = await prepareOwnerRoomDevice(move.accountId, guard);
  const here = { callId, requestId, ...device };
  let admission: RoomAdmission | undefined;
  let commitSent = false;
  try {
    admission = await postForAdmission(path('/v1/calls/move'), here, guard);
    guard();
    await connectVoice(admission);

    const voice = { subscribeVoiceState, getVoiceState };
    const confirm = path('/v1/calls/move/confirm');
    const ready = { ...here, ...seatOf(admission), audioReady: true };
    await waitForVoiceAudioReady(admission, voice);
    await post(confirm, { ...ready, stage: 'prepare-capture' }, guard);
    await waitForVoiceAudioReady(admission, voice);
    const markSent = thenSent(guard, () => (commitSent = true));
    const commit = () => postForCall(confirm, { ...ready, stage: 'commit' }, markSent);
    // The call may be here by now, and the owner must not be told that it couldn't be moved.
    const call = await commit().catch((error: unknown) => {
      if (isUnknownOutcome(error)) return commit();
      throw error;
    });
    guard();
    return { call, state: await getVoiceState() };
  } catch (error) {
    // A commit that left may have moved the call: a cancel would then take it from both devices.
    // Any other holds up the next move until it is cancelled, whichever account is shown by then.
    if (admission && !commitSent) {
      const cancel = { ...here, ...seatOf(admission) };
      await post(path('/v1/calls/move/cancel'), cancel).catch(ignoreFailure);
    }
    throw error;
  } finally {
    prepared.release();
  }
}

function seatOf({ generation, participantIdentity }: RoomAdmission) {
  return { generation, participantIdentity };
}
