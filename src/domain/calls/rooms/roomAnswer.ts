import type { LiveCallRecord } from '../callRecord';
import { isTerminalCallStatus } from '../callStatuses';
import type { CallRoom, CallRoomLeg } from './callRoom';

/** When a room call counts as answered, and how that survives writers that have not heard of it. */

/** Who holds the owner's side; a "device" names the generation it joined. */
export type CallRoomOwner = { kind: string; generation?: number };

export function callRoomAnswered(call: LiveCallRecord, room?: CallRoom): boolean {
  return (
    call.transport === 'room' &&
    room?.callId === call.id &&
    call.mediaGeneration !== undefined &&
    call.mediaGeneration >= room.generation &&
    room.answeredAt !== undefined
  );
}

/** A room is answered once both sides are in its current generation. */
export function confirmCallRoomAnswer(input: {
  call: LiveCallRecord;
  room: CallRoom;
  legs: readonly CallRoomLeg[];
  owner: CallRoomOwner | undefined;
  now: number;
}): CallRoom {
  const { call, room, legs, owner, now } = input;
  const { generation } = room;
  const answers =
    !callRoomAnswered(call, room) &&
    room.status === 'ready' &&
    call.mediaGeneration === generation &&
    !isTerminalCallStatus(call.status) &&
    owner !== undefined &&
    (owner.kind !== 'device' || owner.generation === generation) &&
    legs.some(
      (leg) => leg.callId === call.id && leg.generation === generation && leg.status === 'active',
    );
  return answers ? { ...room, answeredAt: now, updatedAt: now } : room;
}

/** The room record to write over the stored one. */
export function preserveCallRoomRecord(next: CallRoom, stored?: CallRoom): CallRoom {
  if (stored?.callId !== next.callId || stored.ownerAccountId !== next.ownerAccountId) return next;
  if (next.generation < stored.generation) return stored;
  return stored.answeredAt === undefined ? next : { ...next, answeredAt: stored.answeredAt };
}

/** The call record to write over the stored one. An answered room call can only end "completed". */
export function preserveCallRoomAnswer(
  next: LiveCallRecord,
  room?: CallRoom,
  previous?: LiveCallRecord,
): LiveCallRecord {
  if (previous?.transport === 'room' && previous.mediaGeneration !== undefined) {
    const current = Math.max(previous.mediaGeneration, room?.generation ?? 0);
    if (next.mediaGeneration === undefined || next.mediaGeneration < current) return previous;
  }
  const answered = callRoomAnswered(next, room);
  const answeredAt =
    previous?.answeredAt ?? next.answeredAt ?? (answered ? room?.answeredAt : undefined);
  const timed = answeredAt === next.answeredAt ? next : { ...next, answeredAt };
  if (!answered) return timed;
  const ended = isTerminalCallStatus(next.status) || isTerminalCallStatus(previous?.status ?? '');
  return {
    ...timed,
    status: ended ? 'completed' : 'in-progress',
    durationSeconds: Math.max(next.durationSeconds, previous?.durationSeconds ?? 0),
  };
}

export function callTalkDurationSeconds(
  { answeredAt, durationSeconds }: Pick<LiveCallRecord, 'answeredAt' | 'durationSeconds'>,
  now: number,
): number {
  if (answeredAt === undefined) return durationSeconds;
  return Math.max(0, Math.floor((now - answeredAt) / 1000));
}
