/*
 * Rings an owner's devices for a call and settles which one gets it. A ring is a value that the
 * domain's functions work on, and each new state of it goes through one place that brings the
 * bells, and with them the phones and the call record, into line. Declines and deadlines may bring
 * in the fallback devices or end in a miss, while an answer seats the winner through the caller's
 * callback. Bells stay on the call after they stop, so that a late answer finds one and is
 * refused.
 */
import { refused } from '@/domain/calls/liveError';
import {
  beginIncomingRing,
  endIncomingRing,
  expireIncomingRing,
  type IncomingRing,
  incomingRingDeadline,
  incomingRingHasDialingInvitations,
  incomingRingHasPendingInvitations,
  type IncomingRingInvitationStatus,
  invitationOver,
  offerIncomingRingFallback,
  updateIncomingRingInvitation,
} from '@/domain/calls/ringing/incomingRing';
import type { LineAnswer } from '@/platform/simulated/lineProtocol';
import type { Account } from '../../../account';
import type { Device } from '../devices/device';
import type { Tiers } from './audience';
import {
  at,
  type Bell,
  change,
  generation,
  type LiveCall,
  liveCallsIn,
  recordOf,
} from './liveCall';

export type RingOrder = {
  tiers: Tiers;
  ttlMs?: number;
  /** Seats the device that won; `report` tells the ring how its connection goes. */
  onAnswer(device: Device, report: (status: IncomingRingInvitationStatus) => void): LineAnswer;
  /** Everybody declined, or the time ran out. */
  onMissed(): void;
};

/** Rings devices by the rules of a ring; it replaces any other ring of the call. */
export function ringDevices(live: LiveCall, { tiers, ttlMs, onAnswer, onMissed }: RingOrder): void {
  // The old ring is stopped even when the new one has nobody to ring, so its devices do not go on
  // ringing after onMissed.
  live.stopRing?.();
  if (tiers.initial.length === 0 || ttlMs === 0) return onMissed();
  const devices = [...tiers.initial, ...tiers.fallback];
  // Bells are kept, so the attempt grows with their number: after a first ring of two devices the
  // next attempt is 3.
  let ring = beginIncomingRing({
    callId: live.id,
    attempt: live.bells.size + 1,
    now: Date.now(),
    deviceIds: tiers.initial.map(({ id }) => id),
    fallbackDeviceIds: tiers.fallback.map(({ id }) => id),
    ttlMs,
  });
  let cancelDeadline = () => {};
  const stop = () => show(endIncomingRing(ring));
  const updated = (id: string, status: IncomingRingInvitationStatus) =>
    updateIncomingRingInvitation(ring, id, status, undefined, Date.now());

  // Takes every invitation through again at each change, which works because sound skips a bell it
  // knows and silence one that has stopped. The deadline is cancelled too and only advance sets a
  // new one, so an answered ring has none.
  function show(next: IncomingRing): void {
    ring = next;
    cancelDeadline();
    for (const { id, deviceId, status } of ring.invitations) {
      // A ring's own ids come again in every call.
      const bellId = `${live.id}_${id}`;
      const device = devices.find((one) => one.id === deviceId);
      if (status !== 'dialing') silence(live, bellId, id === ring.winningInvitationId);
      else if (device)
        sound(live, { id: bellId, device, expiresAt: ring.expiresAt, ...reports(id, device) });
    }
    // A ring that was replaced must not clear the stop of its successor, hence the comparison.
    if (live.stopRing === stop && !incomingRingHasPendingInvitations(ring))
      live.stopRing = undefined;
  }

  function advance(next: IncomingRing): void {
    const nobodyRings = !incomingRingHasDialingInvitations(next);
    show(offerIncomingRingFallback(next, Date.now(), nobodyRings));
    if (!incomingRingHasPendingInvitations(ring)) return onMissed();
    cancelDeadline = at(live, incomingRingDeadline(ring), () => {
      // A caller who was told to wait lengthens the ring: if it expires at 30 seconds and
      // ownerDueAt is at 45, it is judged as one that expires at 45.
      const expiresAt = Math.max(ring.expiresAt, live.ownerDueAt ?? 0);
      advance(expireIncomingRing({ ...ring, expiresAt }, Date.now()));
    });
  }

  function reports(id: string, device: Device): Pick<Bell, 'answer' | 'decline'> {
    // Kept so that a repeated answer gets the same reply and does not seat the device a second
    // time.
    let answer: LineAnswer | undefined;
    return {
      answer() {
        if (answer) return answer;
        show(updated(id, 'answered'));
        // The ring's rules choose the winner, so the answer has to be entered before this can be
        // asked.
        if (ring.winningInvitationId !== id) throw noLongerRings();
        answer = onAnswer(device, (status) => show(updated(id, status)));
        return answer;
      },
      decline: () => advance(updated(id, 'declined')),
    };
  }

  // Set before the first advance, which may find nothing pending and has to be able to clear it.
  live.stopRing = stop;
  advance(ring);
}

/** Makes one device ring, unless it has rung for this invitation. */
export function sound(live: LiveCall, invitation: Omit<Bell, 'ringing'>): void {
  if (live.bells.has(invitation.id)) return;
  const bell = { ...invitation, ringing: true };
  live.bells.set(bell.id, bell);
  if (live.room) {
    const { id, device, expiresAt } = bell;
    const { roomInvitations = [] } = recordOf(live);
    const added = { id, deviceId: device.id, generation, expiresAt };
    change(live, { roomInvitations: [...roomInvitations, added] });
  }
  sendRing(live, bell);
}

/** The device that answered has stopped ringing by itself, and stays in the call. */
export function silence(live: LiveCall, invitationId: string, answered = false): void {
  const bell = live.bells.get(invitationId);
  if (!bell?.ringing) return;
  bell.ringing = false;
  if (answered) return;
  const { device, expiresAt } = bell;
  if (live.room) {
    const { roomInvitationEnds = [] } = recordOf(live);
    const eventId = `${invitationId}_ended`;
    const end = { eventId, invitationId, deviceId: device.id, generation, expiresAt };
    change(live, { roomInvitationEnds: [...roomInvitationEnds, end] });
  }
  device.line?.send({ type: 'stop', callId: live.id, invitationId });
}

/** A line that was opened anew may have missed a ring. */
export function repeatRings(live: LiveCall, device: Device): void {
  for (const bell of live.bells.values()) {
    if (bell.ringing && bell.device === device) sendRing(live, bell);
  }
}

function sendRing(live: LiveCall, { id: invitationId, device }: Bell): void {
  const number = recordOf(live).destination;
  // Without an open line nothing is sent, but the bell still counts as ringing, so repeatRings can
  // send it later.
  device.line?.send({ type: 'ring', callId: live.id, invitationId, generation, number });
}

/**
 * An unknown call, an unknown invitation and an invitation of another device are all refused
 * alike.
 */
export function bellOf(live: LiveCall | undefined, device: Device, invitationId: string): Bell {
  const bell = live?.bells.get(invitationId);
  if (bell?.device !== device) throw noLongerRings();
  return bell;
}

export function noLongerRings() {
  return refused(410, invitationOver);
}

/** By these a member's phone finds the shared account whose call it is ringing for. */
export function ringInvitationsOf(shared: Account, personId: string) {
  return liveCallsIn(shared).flatMap(({ id: callId, bells }) =>
    [...bells.values()]
      .filter(({ device }) => device.person.id === personId)
      .map(({ id }) => ({ invitationId: id, callId })),
  );
}
