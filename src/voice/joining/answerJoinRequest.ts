import { getDeviceId } from '@/api';
import type { VoiceState } from '@/native';
import { post, type AccountPath } from '../callRequests';
import { callingDevice } from '../device/deviceVoice';
import { answerVoice, endVoice } from '../device/voiceLeg';
import { getVoiceState } from '../device/voiceStore';
import { joinOwnerRoom, type ActionGuard, type RoomEntry } from './ownerRoom';

/** With "handle" the assistant keeps the call: it is what "Not now" sends. */
export type CallJoinAction = 'join' | 'listen' | 'decline' | 'handle' | 'leave';

export type JoinAnswer = {
  callId: string;
  /** The id of the request that is answered. */
  requestId: string;
  action: CallJoinAction;
  /** Of the call's assistance, as the owner saw it. */
  revision: number;
};

export type JoinRoad = {
  /** The personal account, whose voice session carries every call of this device. */
  accountId: string;
  path: AccountPath;
  isRoomCall: boolean;
  /** The account's own checks, followed by the caller's guard. */
  authorize: ActionGuard;
  /** The caller's guard alone, before the leg is answered or ended. */
  guardLeg(): void;
};

/** Answers the assistant's request to join. Gives an entry when that brought this device into a room. */
export async function answerJoinRequest(
  answer: JoinAnswer,
  road: JoinRoad,
): Promise<RoomEntry | undefined> {
  if (road.isRoomCall) return answerInRoom(answer, road);
  const body = { ...answer, deviceId: await getDeviceId() };
  await post(road.path('/v1/calls/join'), body, () => road.authorize('dispatch'));
  road.guardLeg();
  const state = await getVoiceState();
  road.guardLeg();
  await settleLeg(answer, state, road.guardLeg);
  return undefined;
}

async function answerInRoom(answer: JoinAnswer, road: JoinRoad): Promise<RoomEntry | undefined> {
  const { callId, ...body } = answer;
  const { accountId, path, authorize } = road;
  if (answer.action === 'listen')
    throw new Error('Listening with your microphone closed is not available on this call yet.');
  const state = await getVoiceState();
  authorize('dispatch');

  if (state.sid === callId && state.status === 'incoming') {
    // The phone tells the service itself what became of its ring.
    await settleLeg(answer, state, road.guardLeg);
  } else if (answer.action === 'join') {
    const transition = '/v1/calls/join';
    return joinOwnerRoom({ accountId, callId, transition, body, path, guard: authorize });
  } else {
    const refusal = { ...answer, ...(await callingDevice()) };
    await post(path('/v1/calls/join'), refusal, () => authorize('dispatch'));
  }
  return undefined;
}

async function settleLeg({ callId, action }: JoinAnswer, state: VoiceState, guard: () => void) {
  if (state.sid !== callId) return;
  if (action !== 'join' && action !== 'listen') await endVoice(callId, guard);
  else if (state.status === 'incoming') await answerVoice(callId, guard);
}
