/*
 * Moves a call between the owner's devices in two phases. The request seats the asking device
 * beside the holder and notes the move on the live call; a confirmation with the commit stage
 * makes that seat the holder and dismisses the old one. Until then a cancel, a lost device or a
 * timeout takes the new seat away, and its onGone clears the move so that another can begin.
 */
import { z } from 'zod';
import { RequestId } from '@/domain/base/requestId';
import { refused } from '@/domain/calls/liveError';
import {
  allowOwnerAudioMove,
  authorizeOwnerAudioMoveSource,
} from '@/domain/calls/rooms/ownerAudio';
import { accept } from '../../accept';
import { type Call, post } from '../../endpoint';
import { askingDevice } from './devices/askingDevice';
import { after, type LiveCall, liveCallOf, requireRoom, type Seat, shown } from './live/liveCall';
import { admissionOf, dismiss, giveSeat, makeHolder, newSeat, showMove } from './live/seats';

/** The owner moves a call to another of their devices. Until the commit the first one keeps it. */

/** A move that is neither committed nor cancelled does not hold up the next for ever. */
const moveMs = 60_000;

const MoveRequest = z.object({ callId: z.string(), requestId: RequestId });
const MoveStep = MoveRequest.extend({ participantIdentity: z.string() });
const MoveConfirmation = MoveStep.extend({
  audioReady: z.literal(true),
  stage: z.enum(['prepare-capture', 'commit']),
});
const invalid = 'Name the call and the move.';

export const moveEndpoints = [
  post('/v1/calls/move', (call) => {
    const { callId, requestId } = accept(MoveRequest, call.body, invalid);
    const live = liveCallOf(call, callId);
    requireRoom(live);
    const device = askingDevice(call);
    const { holder, move, takeover } = live;
    if (holder) authorizeOwnerAudioMoveSource(holder.device.person.id, call.actor.id);
    // A seat that the device already has is used again, so a repeated request gets the same
    // admission.
    const target = live.seats.get(device) ?? newTarget(live, device);
    live.move = allowOwnerAudioMove({
      audio: holder && { generation: holder.generation, current: holder, move },
      target,
      requestId,
      takeoverPending: takeover !== undefined,
    });
    // This is the move from before the request: a repeated one must not start the seat's timers
    // anew.
    if (!move) {
      giveSeat(live, target);
      showMove(live, device);
      after(live, moveMs, () => {
        // Compares the seats, as another move may be under way by then.
        if (live.move?.target === target) dismiss(live, target);
      });
    }
    return admissionOf(target);
  }),

  post('/v1/calls/move/confirm', (call) => {
    const step = accept(MoveConfirmation, call.body, invalid);
    const live = liveCallOf(call, step.callId);
    requireRoom(live);
    const seat = seatOf(live, call, step);
    // Asked before the move is checked, because the commit clears the move and a repeated commit
    // would otherwise be refused.
    const committed = seat !== undefined && seat === live.holder;
    if (committed) return shown(live);
    if (!seat || live.move?.requestId !== step.requestId) {
      throw refused(409, 'This device move is no longer under way.');
    }
    if (step.stage === 'commit') commit(live, seat);
    return shown(live);
  }),

  post('/v1/calls/move/cancel', (call) => {
    const step = accept(MoveStep, call.body, invalid);
    const live = liveCallOf(call, step.callId);
    const seat = seatOf(live, call, step);
    // After the commit no move is left, so a late cancel does not take the call from its new
    // holder.
    if (seat && live.move?.target === seat) dismiss(live, seat);
  }),
];

function newTarget(live: LiveCall, device: Seat['device']): Seat {
  // The invitation goes along, so that it can be withdrawn when the new holder leaves the call.
  return newSeat(live, device, {
    joinRequestId: live.holder?.joinRequestId,
    onConnected() {},
    onGone() {
      live.move = undefined;
      showMove(live);
    },
  });
}

function seatOf(live: LiveCall, call: Call, step: z.infer<typeof MoveStep>): Seat | undefined {
  const seat = live.seats.get(askingDevice(call));
  return seat?.participantIdentity === step.participantIdentity ? seat : undefined;
}

function commit(live: LiveCall, target: Seat): void {
  const source = live.holder;
  live.move = undefined;
  makeHolder(live, target);
  // Comes last: while the source is still the holder, dismissing it would take ownerAudio out of
  // the record.
  if (source) dismiss(live, source);
}
