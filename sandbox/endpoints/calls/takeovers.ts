/*
 * Answers the owner's request to take over a live call in one of two ways. On a call with a room,
 * the asking device gets a seat and the call changes hands once that seat connects. On a call
 * without one, the owner's reachable devices ring, and the winning one gets a seat when it
 * answers. Both ways end in ownerTakesOver, and both keep their progress on the live call and in
 * the record shown to the app. The request id ties the steps together, so late callbacks can be
 * told from current ones.
 */
import { z } from 'zod';
import { RequestId } from '@/domain/base/requestId';
import { isOpenCallJoin } from '@/domain/calls/joining/callAssistance';
import {
  beginHumanStepIn,
  expireHumanStepIn,
  type HumanStepIn,
  type StepInInvitation,
  type StepInInvitationStatus,
  updateStepInInvitation,
} from '@/domain/calls/joining/humanStepIn';
import { refused } from '@/domain/calls/liveError';
import {
  allowRoomOwnerTakeover,
  confirmRoomOwnerTakeover,
} from '@/domain/calls/rooms/roomTakeover';
import { accept } from '../../accept';
import type { Account } from '../../account';
import { post } from '../../endpoint';
import { askingDevice } from './devices/askingDevice';
import type { Device } from './devices/device';
import { actorOf, reachableDevices } from './live/audience';
import {
  assistantIsOn,
  at,
  change,
  hasEnded,
  type LiveCall,
  liveCallOf,
  recordOf,
  requireRoom,
  shown,
} from './live/liveCall';
import { noLongerRings, silence, sound } from './live/ringing';
import { admissionOf, dismiss, giveSeat, newSeat } from './live/seats';
import { ownerTakesOver } from './talk/conversations';

/** The owner takes a call from the assistant, which stays until their device is connected. */

const TakeoverRequest = z.object({ callId: z.string(), requestId: RequestId });

export const takeoverEndpoints = [
  post('/v1/calls/takeover', (call) => {
    const { callId, requestId } = accept(TakeoverRequest, call.body, 'Name the call to take over.');
    const live = liveCallOf(call, callId);
    if (live.room) admitToRoom(live, askingDevice(call), requestId);
    else stepIn(live, call.actor, requestId);
    return shown(live);
  }),
];

function admitToRoom(live: LiveCall, device: Device, requestId: string): void {
  requireRoom(live);
  const now = Date.now();
  const { takeover: pending } = live;
  // The seat that the pending takeover was given, if it is still there.
  const endpoint = [...live.seats.values()].find(({ deviceId }) => deviceId === pending?.deviceId);
  const { id: deviceId, sessionId } = device;
  allowRoomOwnerTakeover({ pending, endpoint, now, deviceId, sessionId, requestId });
  // A repeat of the same request from the same device changes nothing and gets the call as it
  // stands. This comes before the refusal below, which would otherwise also meet a retry that
  // arrives after the handover.
  if (live.seats.get(device)?.ownerJoinRequestId === requestId) return;
  if (!assistantIsOn(live) || live.holder) {
    throw refused(409, 'The assistant is not currently handling this call.');
  }
  // The earlier seat goes before the new takeover is stored: its onGone clears live.takeover, and
  // run any later it would wipe out the new one.
  if (endpoint) dismiss(live, endpoint);

  const seat = newSeat(live, device, {
    ownerJoinRequestId: requestId,
    // Uses seat and takeover, constants that are assigned further down, so it must not run before
    // admitToRoom has set both.
    onConnected() {
      const participant = { identity: seat.participantIdentity, sid: sessionId, connected: true };
      // Comes first, so that if it throws, ownerTakesOver is not reached.
      confirmRoomOwnerTakeover({ pending: takeover, endpoint: seat, participant });
      ownerTakesOver(live, seat);
    },
    // ownerTakesOver removes this callback from the other seats before it dismisses them.
    // Otherwise a displaced seat would put the assistant back after the owner has come.
    onGone() {
      live.takeover = undefined;
      change(live, { participation: 'assistant_active', takeover: undefined });
    },
  });
  const { generation, revision, participantIdentity, expiresAt } = giveSeat(live, seat);
  const admitted = { deviceId, sessionId, generation, revision, participantIdentity };
  const takeover = { ...admitted, requestId, phase: 'admitting' };
  live.takeover = takeover;
  // The record gets the request and its times. The device, session and generation stay in
  // live.takeover.
  change(live, {
    participation: 'owner_requested',
    takeover: { requestId, requestedAt: now, expiresAt, requestedBy: 'owner' },
  });
}

/** A carrier call has no room to enter: the person's devices ring, and the first to answer is bridged. */
function stepIn(live: LiveCall, person: Account, requestId: string): void {
  const call = recordOf(live);
  const { actor } = actorOf(live, person);
  const devices = reachableDevices([person]);
  // An owner who has left again is no longer in the way.
  const left = live.stepIn?.participation === 'owner_active' && !live.holder;
  // If the last step-in ended as owner_active and nobody holds the call now, it is left out and a
  // fresh one can begin. While the owner still holds the call, it is passed on as existing.
  const existing = left ? undefined : live.stepIn;
  const begun = beginHumanStepIn({
    callId: live.id,
    requestId,
    now: Date.now(),
    deviceIds: devices.map(({ id }) => id),
    requestedBy: 'owner',
    existing,
    ownerActive: call.participation === 'owner_active',
    callActive: !hasEnded(live),
    assistantActive: assistantIsOn(live),
    contextualInvitation: call.assistance?.requests.find(
      (request) => request.actor === actor && isOpenCallJoin(request),
    ),
  });
  // Getting the same object back means that nothing new has begun, so no device rings a second
  // time.
  if (begun === existing) return;
  // Stored before any device rings, because report in ringForStepIn compares its request id with
  // live.stepIn and throws if they differ.
  showStepIn(live, begun);
  for (const invitation of begun.invitations) {
    const device = devices.find(({ id }) => id === invitation.deviceId);
    if (device) ringForStepIn(live, begun, invitation, device);
  }
  // The timer belongs to this request alone: it does nothing if another request has taken its
  // place or an invitation has already won.
  at(live, begun.expiresAt, () => {
    const { stepIn: current } = live;
    if (current?.requestId !== requestId || current.winningInvitationId) return;
    showStepIn(live, expireHumanStepIn(current, Date.now()));
  });
}

/**
 * Rings one device for its invitation. An answer reports answered, then bridging, and the seat
 * reports active only once it is connected.
 */
function ringForStepIn(
  live: LiveCall,
  { requestId, expiresAt }: HumanStepIn,
  { id }: StepInInvitation,
  device: Device,
): void {
  const report = (status: StepInInvitationStatus) => {
    if (live.stepIn?.requestId !== requestId) throw noLongerRings();
    // Reads live.stepIn afresh each time, so that what the other devices have reported meanwhile
    // is kept.
    showStepIn(live, updateStepInInvitation(live.stepIn, id, status, undefined, Date.now()));
  };
  const seat = newSeat(live, device, {
    onConnected() {
      report('active');
      ownerTakesOver(live, seat);
    },
    onGone: () => report('canceled'),
  });
  sound(live, {
    id,
    device,
    expiresAt,
    decline: () => report('declined'),
    answer() {
      report('answered');
      // The winner is known only after the answer has been reported. A device that answered too
      // late stops here, before it is given a seat.
      if (live.stepIn?.winningInvitationId !== id) throw noLongerRings();
      report('bridging');
      return admissionOf(giveSeat(live, seat));
    },
  });
}

/** The call tells where its step-in stands: the request while it is open, and the owner's part. */
function showStepIn(live: LiveCall, stepIn: HumanStepIn): void {
  if (stepIn === live.stepIn) return;
  live.stepIn = stepIn;
  const { requestId, requestedAt, expiresAt, requestedBy, participation } = stepIn;
  // owner_active and assistant_active are the two settled outcomes. With any other participation
  // the request still shows on the call.
  const open = participation !== 'owner_active' && participation !== 'assistant_active';
  change(live, {
    participation,
    takeover: open ? { requestId, requestedAt, expiresAt, requestedBy } : undefined,
  });
  for (const { id, status } of stepIn.invitations) {
    // Whatever is past dialing stops ringing, and the last argument tells the winner from the
    // rest.
    if (status !== 'dialing') silence(live, id, id === stepIn.winningInvitationId);
  }
}
