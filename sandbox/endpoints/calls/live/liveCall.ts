import { requireNativeCallControl } from '@/domain/accounts/meetingCall';
import { isTerminalCallStatus } from '@/domain/calls/callStatuses';
import type { HumanStepIn } from '@/domain/calls/joining/humanStepIn';
import { callRecordingEnabled } from '@/domain/calls/recording/callRecording';
import type { CallRouting } from '@/domain/calls/ringing/callRouting';
import { authorizeCallRoom, type CallRoom } from '@/domain/calls/rooms/callRoom';
import type { OwnerAudioMove } from '@/domain/calls/rooms/ownerAudio';
import {
  type CallRoomOwner,
  confirmCallRoomAnswer,
  preserveCallRoomAnswer,
} from '@/domain/calls/rooms/roomAnswer';
import type { RoomEndpoint } from '@/domain/calls/rooms/roomEndpoint';
import type { RoomOwnerTakeover } from '@/domain/calls/rooms/roomTakeover';
import { publicCallRecord } from '@/domain/calls/transcript/publicCallRecord';
import type { SyncedCall } from '@/domain/sync/workspaceRecords';
import type { LineAnswer } from '@/platform/simulated/lineProtocol';
import { type Account, perAccount } from '../../../account';
import { setAlarm } from '../../../clock';
import type { Service } from '../../../endpoint';
import { phoneOf, storedCall } from '../../../phone';
import type { Device } from '../devices/device';
import { CallPlan } from './plan';

/** A device's place in a call. */
export type Seat = RoomEndpoint & {
  callId: string;
  device: Device;
  connected: boolean;
  /** The assistant's invitation that the person followed. */
  joinRequestId?: string;
  onConnected(): void;
  /** Undoes what was begun for the device, when it goes before it has the call. */
  onGone?(): void;
};

/** One invitation of one device. It is kept after it has stopped: a late answer is refused by it. */
export type Bell = {
  id: string;
  device: Device;
  expiresAt: number;
  ringing: boolean;
  answer(): LineAnswer;
  decline(): void;
};

/** What the service knows of a call besides its record. */
export type LiveCall = {
  readonly id: string;
  readonly account: Account;
  readonly sandbox: Service;
  readonly plan: CallPlan;
  room?: CallRoom;
  routing?: CallRouting;
  readonly bells: Map<string, Bell>;
  /** Ends the ring that is out. */
  stopRing?: () => void;
  readonly seats: Map<Device, Seat>;
  /** The seat that has the owner's side of the call. */
  holder?: Seat;
  move?: OwnerAudioMove;
  takeover?: RoomOwnerTakeover;
  stepIn?: HumanStepIn;
  /** Cuts off what was going to be said next. */
  stopTalk?: () => void;
  /** Until then what asks for the owner goes on, as the caller has been told to wait. */
  ownerDueAt?: number;
  /** The caller has said who they are and what it is about. */
  introduced?: boolean;
  /** The summary of what has been said so far. */
  gist?: string;
  /** What ends with the call. */
  readonly atEnd: Set<() => void>;
};

export const generation = 1;

const keptOf = perAccount(() => new Map<string, LiveCall>());

/** Any stored call but a meeting has one, also a call that the demo or a test has put there. */
export function liveCallOf(
  { sandbox, account }: { sandbox: Service; account: Account },
  id: string | undefined,
  plan: CallPlan = CallPlan.parse({}),
): LiveCall {
  const call = storedCall(account, id);
  requireNativeCallControl(call);
  const live = keptOf(account).get(call.id) ?? {
    id: call.id,
    account,
    sandbox,
    plan: { wordByWord: sandbox.slow, ...plan },
    room: call.transport === 'room' ? newRoom(account, call) : undefined,
    bells: new Map(),
    seats: new Map(),
    atEnd: new Set(),
  };
  keptOf(account).set(call.id, live);
  return live;
}

function newRoom(account: Account, call: SyncedCall): CallRoom {
  return {
    callId: call.id,
    ownerAccountId: account.id,
    generation: call.mediaGeneration ?? generation,
    status: 'ready',
    updatedAt: Date.now(),
    roomName: `call_${call.id}`,
    mediaBindingId: 'sandbox',
    roomSid: `room_${call.id}`,
  };
}

export function liveCallsIn(account: Account): LiveCall[] {
  return [...keptOf(account).values()].filter((live) => !hasEnded(live));
}

export function liveCallsOf(sandbox: Service): LiveCall[] {
  return [...sandbox.accounts.values()].flatMap(liveCallsIn);
}

export function recordOf({ account, id }: LiveCall): SyncedCall {
  return storedCall(account, id);
}

/** The record as requests are answered with it. */
export function shown(live: LiveCall): SyncedCall {
  return publicCallRecord(recordOf(live), live.account.name);
}

export function hasEnded({ account, id }: LiveCall): boolean {
  return isTerminalCallStatus(phoneOf(account).calls.get(id)?.status ?? 'completed');
}

export function assistantIsOn(live: LiveCall): boolean {
  const { assistantJoined, assistantStatus } = recordOf(live);
  return assistantJoined === true && assistantStatus === 'active';
}

/** A field given as undefined is taken out. */
export function change(live: LiveCall, fields: Partial<SyncedCall>): void {
  const stored = recordOf(live);
  const next = preserveCallRoomAnswer({ ...stored, ...fields }, live.room, stored);
  phoneOf(live.account).calls.set(live.id, next);
}

/** Does something at a time, unless the call has ended by then. Gives its cancellation. */
export function at(live: LiveCall, time: number, action: () => void): () => void {
  const cancel = setAlarm(time, () => {
    live.atEnd.delete(cancel);
    if (!hasEnded(live)) action();
  });
  live.atEnd.add(cancel);
  return cancel;
}

export function after(live: LiveCall, ms: number, action: () => void): () => void {
  return at(live, Date.now() + ms, action);
}

/** Refuses a request for a room that is not, or no longer, there. */
export function requireRoom(live: LiveCall): void {
  const { room, account } = live;
  authorizeCallRoom({ call: recordOf(live), room, ownerAccountId: account.id, now: Date.now() });
}

/** The other side and somebody on the owner's are on the line together. */
export function markAnswered(live: LiveCall, owner: CallRoomOwner): void {
  const { id, room } = live;
  const call = recordOf(live);
  const now = Date.now();
  if (room) {
    const legs = [{ id, callId: id, generation: room.generation, kind: 'pstn', status: 'active' }];
    live.room = confirmCallRoomAnswer({ call, room, legs, owner, now });
  }
  change(live, {
    ...(!room && { status: 'in-progress', answeredAt: now }),
    ...(call.capture && { transcriptionStatus: 'listening' }),
    ...(callRecordingEnabled(call)
      ? { recording: call.recording ?? { status: 'recording' } }
      : !call.recording && { recordAudio: false }),
  });
}
