import { isTerminalCallStatus, type LiveCallRecord } from '@/domain';
import type { ActiveCall, VoiceState, VoiceStatus } from '@/native';
import { legIsUp, ownerInOrJoining } from '@/presentation';

type CallIds = Pick<LiveCallRecord, 'id' | 'clientSid'>;

const ownerPhases: readonly unknown[] = ['inviting', 'listening', 'introducing', 'human'];

/** A leg names its call by the call's own id or by that of the owner's side of it. */
export function hasCallId(call: CallIds, sid: string | undefined): boolean {
  return Boolean(sid) && (call.id === sid || call.clientSid === sid);
}

export function findCallOfLeg<Call extends CallIds>(
  calls: readonly Call[],
  sid: string | undefined,
): Call | undefined {
  return sid ? calls.find((call) => hasCallId(call, sid)) : undefined;
}

/** Whether the service says that the call of this leg is over. */
export function callOfLegHasEnded(calls: readonly LiveCallRecord[], sid: string | undefined) {
  return Boolean(sid) && calls.some((c) => hasCallId(c, sid) && isTerminalCallStatus(c.status));
}

export function isSameCall(call: CallIds, known: CallIds): boolean {
  return call.id === known.id || (Boolean(known.clientSid) && call.clientSid === known.clientSid);
}

/** The owner is in the room, whatever the service's record says of them yet. */
function isLiveRoomLeg(call: LiveCallRecord, status: VoiceStatus | undefined): boolean {
  return call.transport === 'room' && !isTerminalCallStatus(call.status) && legIsUp(status);
}

function expectsOwnerLeg(call: LiveCallRecord): boolean {
  if (call.meeting || isTerminalCallStatus(call.status)) return false;
  return (
    ownerPhases.includes(call.assistance?.phase) ||
    call.mode === 'direct' ||
    ownerInOrJoining(call.participation)
  );
}

/** The call of the service that a leg belongs to. The calls must be the network's, not saved ones. */
export function matchAuthoritativeVoiceCall<Call extends LiveCallRecord>(
  calls: readonly Call[],
  { sid, status, invitationId }: VoiceState,
): Call | undefined {
  if (!sid) return status === 'incoming' ? onlyRingingCall(calls) : undefined;
  const call = findCallOfLeg(calls, sid);
  if (!call || isLiveRoomLeg(call, status)) return call;
  return expectsOwnerLeg(call) && (call.mode !== 'delegate' || invitationId) ? call : undefined;
}

function onlyRingingCall<Call extends LiveCallRecord>(calls: readonly Call[]): Call | undefined {
  const ringing = calls.filter(
    (call) => call.status === 'ringing' && call.mode === 'direct' && call.direction === 'incoming',
  );
  return ringing.length === 1 ? ringing[0] : undefined;
}

/** Whether the service says that the owner is no longer in the call. One it doesn't know stays. */
export function shouldClearActiveVoiceCall(
  calls: readonly LiveCallRecord[],
  active: ActiveCall,
): boolean {
  const call = calls.find((synced) => isSameCall(synced, active));
  return call !== undefined && !isLiveRoomLeg(call, active.voiceStatus) && !expectsOwnerLeg(call);
}

/** The synced calls, and the one being dialed until the sync has brought it. */
export function describedVoiceCalls<Call extends LiveCallRecord>(
  calls: readonly Call[],
  dialing: Call | null | undefined,
): readonly Call[] {
  return dialing && !calls.some(({ id }) => id === dialing.id) ? [...calls, dialing] : calls;
}

export function nativeKey({ sid, invitationId, peerNumber }: VoiceState): string {
  return sid || invitationId || peerNumber || 'call';
}

/** Admits each leg that the service doesn't know yet once, so that it costs one refresh. */
export function createProvisionalRefreshGate() {
  const admitted = new Set<string>();
  return (state: VoiceState, calls: readonly LiveCallRecord[]): boolean => {
    if (admitted.has(nativeKey(state)) || matchAuthoritativeVoiceCall(calls, state)) return false;
    admitted.add(nativeKey(state));
    return true;
  };
}
