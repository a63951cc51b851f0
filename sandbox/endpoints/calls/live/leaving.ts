import { transitionCallJoin } from '@/domain/calls/joining/callAssistance';
import { planCallDeviceHangup } from '@/domain/calls/rooms/callHangup';
import { assistantCarriesOn } from '../talk/conversations';
import { endByOwner, endCall } from './ending';
import { actorOf } from './audience';
import { after, change, type LiveCall, recordOf, type Seat } from './liveCall';
import { dismiss, vacate } from './seats';

/** The ways in which a device gets out of a call that may go on without it. */

/** How long the other side waits for an owner whose connection broke. */
const lostLegMs = 30_000;

export function hangUpSeat(live: LiveCall, seat: Seat): void {
  // A device that the call was only moving to does not end it for the one that has it.
  const isMoveTarget = live.move?.target.deviceId === seat.deviceId;
  const { action } = planCallDeviceHangup(recordOf(live), seat.joinRequestId);
  const isBystander = isMoveTarget || (live.holder !== undefined && live.holder !== seat);
  if (action === 'end' && !isBystander) {
    live.seats.delete(seat.device);
    endByOwner(live, seat.device.person);
  } else {
    leaveSeat(live, seat);
  }
}

/** A call that the owner took from the assistant goes back to it. */
export function leaveSeat(live: LiveCall, seat: Seat): void {
  const hadCall = live.holder === seat;
  dismiss(live, seat);
  if (!hadCall) return;
  const { mode, assistance } = recordOf(live);
  if (mode === 'direct') return awaitOwner(live);
  if (assistance && seat.joinRequestId) {
    const { actor } = actorOf(live, seat.device.person);
    const left = { id: seat.joinRequestId, actor, status: 'withdrawn', now: Date.now() } as const;
    change(live, { assistance: transitionCallJoin({ state: assistance, ...left }) });
  }
  assistantCarriesOn(live);
}

export function loseSeat(live: LiveCall, seat: Seat): void {
  const hadCall = live.holder === seat;
  vacate(live, seat);
  if (hadCall) awaitOwner(live);
}

function awaitOwner(live: LiveCall): void {
  const ownerDroppedAt = Date.now();
  live.stopTalk?.();
  change(live, { ownerDroppedAt });
  after(live, lostLegMs, () => {
    if (recordOf(live).ownerDroppedAt !== ownerDroppedAt) return;
    endCall(live, { status: 'failed', endReason: 'media-lost' });
  });
}
