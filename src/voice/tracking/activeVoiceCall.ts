/*
 * Works out which call to show for a leg, from the call shown so far, the leg's state and the
 * synced calls. reconcileActiveVoiceCall tries in a fixed order to keep the present call, to take
 * the service's record, or to build a provisional one. Unless it returns null or the call
 * untouched, the result passes through applyVoiceSnapshot, which lays the leg's state over it.
 * Nothing is stored here: what must outlive a change of record is copied over by legIdentity.
 */
import {
  defaultCallHardLimitSeconds,
  unknownCallerName,
  type SyncedCall,
  type WorkspaceLine,
} from '@/domain';
import {
  isProvisionalVoiceCall,
  provisionalIdPrefix,
  type ActiveCall,
  type VoiceAudio,
  type VoiceState,
} from '@/native';
import { callOfLegHasEnded, hasCallId, matchAuthoritativeVoiceCall, nativeKey } from './callOfLeg';

export type ReconcileContext = {
  calls: readonly SyncedCall[];
  lines: readonly Pick<WorkspaceLine, 'number'>[];
  now: number;
  /** What has changed: the leg's state, or the synced calls. */
  source: 'voice' | 'workspace';
};

/** The call with what the phone says of its leg. */
export function applyVoiceSnapshot(
  call: ActiveCall,
  state: VoiceState,
  now = Date.now(),
): ActiveCall {
  // Taken out so that an error, warning, audio route or hold that the leg no longer reports
  // disappears instead of lingering from the last snapshot.
  const { voiceError, voiceWarning, voiceAudio, held, ...kept } = call;
  // The leg of an outgoing call is connected to the room long before the other side answers.
  const unanswered = call.direction === 'outgoing' && call.status !== 'in-progress';
  const connected =
    !unanswered &&
    (state.status === 'connected' || (state.status === 'reconnecting' && state.connectedAt));
  // An outgoing call counts from now, because its leg's own connectedAt lies before the answer.
  // The value is spread ahead of kept below, so a start time already known wins over it.
  const since = (call.direction === 'incoming' && state.connectedAt) || now;
  const audio = audioOf(state);
  return {
    ...(connected ? { voiceConnectedAt: since } : {}),
    ...kept,
    voiceStatus: unanswered && state.status === 'connected' ? 'ringing' : state.status,
    muted: state.muted,
    ...(state.held && { held: true }),
    ...(state.error && { voiceError: state.error }),
    ...(state.warning && { voiceWarning: state.warning }),
    ...(audio && { voiceAudio: audio }),
  };
}

function audioOf({ audioEndpoint, audioEndpoints = [] }: VoiceState): VoiceAudio | undefined {
  if (!audioEndpoint && audioEndpoints.length === 0) return undefined;
  return { ...(audioEndpoint && { current: audioEndpoint }), endpoints: audioEndpoints };
}

/** The service's record as the active call, with what was known of the same leg before. */
export function activeCallFor(
  call: SyncedCall,
  state: VoiceState,
  previous: ActiveCall | null,
  now = Date.now(),
): ActiveCall {
  const sameCall = previous?.id === call.id;
  if (!previous || !(sameCall || isProvisionalVoiceCall(previous)))
    return applyVoiceSnapshot(call, state, now);
  // The mark belongs to one record, so it is carried over for the same id but not from a
  // provisional call.
  const unconfirmed = sameCall && previous.endUnconfirmed ? { endUnconfirmed: true } : {};
  return applyVoiceSnapshot({ ...call, ...legIdentity(previous), ...unconfirmed }, state, now);
}

function legIdentity({ voiceKey, voiceConnectedAt }: ActiveCall): Partial<ActiveCall> {
  return {
    ...(voiceKey && { voiceKey }),
    ...(voiceConnectedAt !== undefined && { voiceConnectedAt }),
  };
}

/** Stands for a call until the service's record of it has come. */
export function provisionalVoiceCall(
  state: VoiceState,
  { lines, now }: Pick<ReconcileContext, 'lines' | 'now'>,
): ActiveCall {
  const key = nativeKey(state);
  // A peer number that is one of the owner's own lines doesn't name the other side, so it is left
  // blank and the name falls back to unknownCallerName.
  const isOwnLine = lines.some(({ number }) => number === state.peerNumber);
  const peer = (!isOwnLine && state.peerNumber) || '';
  // Used when the leg gives no direction: connecting with an invitationId counts as incoming,
  // ringing as outgoing.
  const calledHere =
    state.status !== 'ringing' && (state.status === 'incoming' || state.invitationId || peer);
  return {
    id: provisionalIdPrefix + key,
    voiceKey: key,
    provisional: true,
    lineId: '',
    destination: peer,
    name: peer || unknownCallerName,
    direction: state.direction ?? (calledHere ? 'incoming' : 'outgoing'),
    mode: 'direct',
    status: 'connecting',
    createdAt: now,
    durationSeconds: 0,
    maxDurationSeconds: defaultCallHardLimitSeconds,
    summary: '',
    transcript: '',
    capture: false,
    ...(state.sid && { clientSid: state.sid }),
  };
}

/** The active call for a leg that may have one. */
export function reconcileActiveVoiceCall(
  active: ActiveCall | null,
  state: VoiceState,
  context: ReconcileContext,
): ActiveCall | null {
  const { calls, now, source } = context;
  // A leg without a sid can't contradict a confirmed call, so that call is kept.
  const isKept =
    active && !isProvisionalVoiceCall(active) && (!state.sid || hasCallId(active, state.sid));
  // A voice change brings no newer record, so the search is left to workspace changes.
  if (isKept && source === 'voice') return applyVoiceSnapshot(active, state, now);
  const match = matchAuthoritativeVoiceCall(calls, state);
  if (match) return activeCallFor(match, state, active, now);
  if (isKept) return active;
  // Without this, a leg that outlives its ended call would bring the call back as a provisional
  // one.
  if (callOfLegHasEnded(calls, state.sid)) return null;

  const provisional = provisionalVoiceCall(state, context);
  if (!active || !isProvisionalVoiceCall(active) || !mayBeSameLeg(active, provisional))
    return applyVoiceSnapshot(provisional, state, now);
  // The key may change from invitationId to sid while the leg goes on; keeping the first id and
  // createdAt makes it remain one call.
  const { id, createdAt } = active;
  const direction = state.direction ?? active.direction;
  const continued = { ...provisional, id, createdAt, direction, ...legIdentity(active) };
  return applyVoiceSnapshot(continued, state, now);
}

function mayBeSameLeg(one: ActiveCall, other: ActiveCall): boolean {
  if (one.clientSid && other.clientSid) return one.clientSid === other.clientSid;
  // A blank destination fits any other, since the number may become known later.
  return !one.destination || !other.destination || one.destination === other.destination;
}
