import { askedAgainWhenLost, getDeviceId } from '@/api';
import { joiningIn, post, thenSent, type AccountPath } from '../callRequests';
import type { ShowCall } from '../context';
import { callingDevice } from '../device/deviceVoice';
import { answerVoice, endVoice, requireNoOtherCall } from '../device/voiceLeg';
import { getVoiceState } from '../device/voiceStore';
import { reportEndFailures } from '../ending/endFailures';
import { hangUpAndEnd, type ServerStep } from '../ending/hangUpAndEnd';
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
  /** Throws when the service is out of reach, which only joining by a request has to know. */
  requireConnection?(): void;
  showCall: ShowCall;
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
  const { callId, action, ...request } = answer;
  const { accountId, path, authorize, isRoomCall } = road;
  if (isRoomCall && action === 'listen')
    throw new Error('Listening with your microphone closed is not available on this call yet.');
  const rings = isRoomCall && (await ringsHere(callId));
  authorize('dispatch');

  if (rings) {
    // The phone tells the service itself what became of its ring.
    await settleLeg(answer, road.guardLeg);
  } else if (!wantsIn(action)) {
    await turnDown(answer, road);
  } else {
    road.requireConnection?.();
    if (isRoomCall) {
      const transition = '/v1/calls/join';
      const body = { ...request, action };
      return joinOwnerRoom({ accountId, callId, transition, body, path, guard: authorize });
    }
    await requireNoOtherCall(callId);
    await askedAgainWhenLost(() => tellService(answer, road));
    await settleLeg(answer, road.guardLeg);
  }
  return undefined;
}

const wantsIn = (action: CallJoinAction) => action === 'join' || action === 'listen';

async function ringsHere(callId: string): Promise<boolean> {
  const { sid, status } = await getVoiceState();
  return sid === callId && status === 'incoming';
}

/** Like an End where this device is in the call: it is out of it whatever the service answers. */
async function turnDown(answer: JoinAnswer, road: JoinRoad): Promise<void> {
  const state = await getVoiceState().catch(() => undefined);
  // Nothing here has to end in time, so the service is heard out however late it answers.
  if (state && state.sid !== answer.callId) {
    await askedAgainWhenLost(() => tellService(answer, road));
    return settleLeg(answer, road.guardLeg);
  }
  const hangUp = () => settleLeg(answer, road.guardLeg);
  const server: ServerStep = (onSent) => tellService(answer, road, onSent);
  reportEndFailures(await hangUpAndEnd(hangUp, server, { order: 'server first' }));
}

async function tellService(answer: JoinAnswer, road: JoinRoad, onSent = () => {}): Promise<void> {
  const device = road.isRoomCall ? await callingDevice() : { deviceId: await getDeviceId() };
  const guard = thenSent(() => road.authorize('dispatch'), onSent);
  const told = await post(road.path('/v1/calls/join'), { ...answer, ...device }, guard);
  road.showCall(answer.callId, joiningIn(told, answer.callId));
}

async function settleLeg({ callId, action }: JoinAnswer, guard: () => void): Promise<void> {
  guard();
  const { sid, status } = await getVoiceState();
  guard();
  if (sid !== callId) return;
  if (!wantsIn(action)) await endVoice(callId, guard);
  else if (status === 'incoming') await answerVoice(callId, guard);
}
