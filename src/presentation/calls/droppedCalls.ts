import type { SyncedCall } from '@/domain';
import { assistantIsActive } from './assistantRole';
import { callIsLive } from './callStatus';

/** The owner's leg of a call failed: after it had connected, or before. */
export type DropMark = { at: number; lostConnection: boolean };

/** By the id that the native module has for the call. */
export type DropMap = ReadonlyMap<string, DropMark>;

export type MarkedCall = SyncedCall & {
  dropped?: DropMark;
  /** It was live when the service was last in reach. */
  unverified?: boolean;
};

/** Marks the calls that this device has lost while the service still holds them for live. */
export function withDroppedCalls(
  calls: readonly SyncedCall[],
  drops: DropMap,
  deviceId: string | undefined,
): readonly MarkedCall[] {
  if (drops.size === 0) return calls;
  return calls.map((call) => {
    if (!callIsLive(call.status) || assistantIsActive(call)) return call;
    const mark = drops.get(call.id) ?? (call.clientSid ? drops.get(call.clientSid) : undefined);
    if (!mark) return call;
    const { ownerAudio } = call;
    const cameBack = (ownerAudio?.connectedAt ?? -Infinity) > mark.at;
    return cameBack || isHeardElsewhere(call, deviceId) ? call : marked(call, mark);
  });
}

/**
 * A call that is moved from here, or could not be moved here, or that somebody else was quicker to
 * answer: it goes on there.
 */
export function isHeardElsewhere(
  { status, ownerAudio }: SyncedCall,
  deviceId: string | undefined,
): boolean {
  if (!ownerAudio || !callIsLive(status)) return false;
  const { kind, deviceId: heardOn = deviceId, movingTo } = ownerAudio;
  return kind !== 'device' || heardOn !== deviceId || movingTo !== undefined;
}

const lastMarked = new WeakMap<SyncedCall, MarkedCall>();

function marked(call: SyncedCall, dropped: DropMark): MarkedCall {
  const last = lastMarked.get(call);
  if (last?.dropped === dropped) return last;
  const copy = { ...call, dropped };
  lastMarked.set(call, copy);
  return copy;
}

/** The drop that this device saw, or else the one that the service saw. */
export function callDrop(call: MarkedCall): DropMark | undefined {
  if (call.dropped) return call.dropped;
  if (call.endReason !== 'media-lost' || call.ownerDroppedAt === undefined) return undefined;
  return { at: call.ownerDroppedAt, lostConnection: call.status === 'completed' };
}

export function droppedCallTitle({ lostConnection }: DropMark): string {
  return lostConnection ? 'Lost connection' : 'Call failed';
}

/** How long the owner was connected before the drop. */
export function droppedCallSeconds(call: SyncedCall, drop: DropMark): number {
  if (!drop.lostConnection) return 0;
  return Math.max(drop.at - (call.ownerAudio?.connectedAt ?? call.createdAt), 0) / 1000;
}
