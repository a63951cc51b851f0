import type { SyncedCall } from '@/domain';
import { legIsOver, type VoiceState } from '@/native';
import { callHasEnded, legIsUp, shouldEndLogicalCall } from '@/presentation';
import { hasCallId } from '@/voice';

type Leg = Pick<VoiceState, 'sid' | 'invitationId'>;

/** A room call that this device was connected to, or one that waits for a phone in vain. */
export type EndTarget = {
  call: Pick<SyncedCall, 'id' | 'clientSid' | 'mediaGeneration'>;
  leg: Leg;
  /** The leg is over. */
  retired: boolean;
  /** No phone has joined it, and so nobody has been rung. */
  unjoined?: true;
};

export type TargetWatch = {
  target?: EndTarget;
  /** A leg whose call has ended or moved on: it never gives a target again. */
  consumed?: Leg;
};

/** The service's record, while the call is live in the media generation that the leg was part of. */
export function liveCallOf({ call, unjoined }: EndTarget, calls: readonly SyncedCall[]) {
  const synced = calls.find(({ id }) => id === call.id);
  const isLive = synced && (unjoined ? awaitsPhone(synced) : !callHasEnded(synced.status));
  return isLive && synced.mediaGeneration === call.mediaGeneration ? synced : undefined;
}

const awaitsPhone = ({ status, ownerDelivery }: SyncedCall) =>
  status === 'awaiting-client' && !ownerDelivery;

/** An app that is closed while it places a call leaves it so, until the service gives it up. */
export function withUnjoined(watch: TargetWatch, [latest]: readonly SyncedCall[]): TargetWatch {
  if (watch.target || !latest || !awaitsPhone(latest)) return watch;
  return { target: { call: latest, leg: {}, retired: true, unjoined: true } };
}

export function afterCalls(watch: TargetWatch, calls: readonly SyncedCall[]): TargetWatch {
  const { target } = watch;
  return target && !liveCallOf(target, calls) ? { consumed: target.leg } : watch;
}

/** `ownCall` gives the service's record of the active call, when that is the shown account's. */
export function afterVoiceState(
  watch: TargetWatch,
  state: VoiceState,
  ownCall: () => SyncedCall | undefined,
): TargetWatch {
  const { target, consumed } = watch;
  const { sid, invitationId } = state;
  if (legIsOver(state.status)) {
    const retires = target && !target.retired && (!sid || hasCallId(target.call, sid));
    return { target: retires ? { ...target, retired: true } : target };
  }
  if (consumed && consumed.sid === sid && consumed.invitationId === invitationId) return watch;
  const isSameLeg = target?.leg.invitationId === invitationId;
  if (target && !target.retired && isSameLeg && hasCallId(target.call, sid)) return { target };
  return { target: targetOf(ownCall(), state) };
}

function targetOf(call: SyncedCall | undefined, state: VoiceState): EndTarget | undefined {
  const { sid, invitationId, status } = state;
  if (!call || !hasCallId(call, sid) || callHasEnded(call.status)) return undefined;
  const { id, clientSid, mediaGeneration = 0 } = call;
  const hasRoom =
    call.transport === 'room' && Number.isInteger(mediaGeneration) && mediaGeneration >= 1;
  if (!hasRoom || !legIsUp(status) || !shouldEndLogicalCall(call, status)) return undefined;
  return { call: { id, clientSid, mediaGeneration }, leg: { sid, invitationId }, retired: false };
}
