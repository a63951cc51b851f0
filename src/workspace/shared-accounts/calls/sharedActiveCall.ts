import type { WorkspaceHead } from '@/domain';
import type { ActiveCall, VoiceState } from '@/native';
import { activeCallFor, hasCallId, type ActiveCallOwner, type RoomEntry } from '@/voice';

/** Whose a call is: the shared account, and the member who is on it. */
export type CallSeat = { workspaceId: string; membershipId: string; owner: ActiveCallOwner };

/** A shared account's call that rings or runs on this device. */
export type SharedActiveCall = CallSeat & {
  call: ActiveCall;
  voiceIdentity?: Pick<VoiceState, 'sid' | 'invitationId'>;
};

type Maybe = SharedActiveCall | null | undefined;

export function sameSharedCall(one: Maybe, other: Maybe): boolean {
  return Boolean(
    one && other && matchesSharedWorkspace(one, other) && one.call.id === other.call.id,
  );
}

/** A call can ring here twice, and the end of the first ring must not take the second away. */
export function sameSharedLeg(one: Maybe, other: Maybe): boolean {
  return (
    sameSharedCall(one, other) &&
    one?.voiceIdentity?.invitationId === other?.voiceIdentity?.invitationId
  );
}

export function matchesSharedWorkspace(
  answer: Pick<WorkspaceHead, 'workspaceId' | 'membershipId'>,
  { workspaceId, membershipId }: CallSeat,
): boolean {
  return answer.workspaceId === workspaceId && answer.membershipId === membershipId;
}

export function ownsSid({ call, voiceIdentity }: SharedActiveCall, sid: string): boolean {
  return sid === voiceIdentity?.sid || hasCallId(call, sid);
}

export function sharedVoiceMatches(record: SharedActiveCall, state: VoiceState): boolean {
  const invitationId = record.voiceIdentity?.invitationId;
  if (invitationId && invitationId !== state.invitationId) return false;
  return state.sid ? ownsSid(record, state.sid) : Boolean(invitationId);
}

/** The record of a call that this device has a leg in. What was known of that call before is kept. */
export function sharedCallOnLeg(
  { workspaceId, membershipId, owner }: CallSeat,
  { call, state }: RoomEntry,
  previous?: Maybe,
): SharedActiveCall {
  return {
    workspaceId,
    membershipId,
    owner,
    call: activeCallFor(call, state, previous?.call ?? null),
    voiceIdentity: { sid: state.sid, invitationId: state.invitationId },
  };
}
