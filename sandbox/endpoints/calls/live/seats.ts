import { type LineAdmission, lineMediaBackend } from '@/platform/simulated/lineProtocol';
import type { Device } from '../devices/device';
import { after, change, generation, type LiveCall, recordOf, type Seat } from './liveCall';

/** How long a device may take to connect. */
const admissionMs = 30_000;

type Purpose = Pick<Seat, 'onConnected' | 'onGone' | 'joinRequestId' | 'ownerJoinRequestId'>;

let admissions = 0;

/** A seat that a rule can judge before it is given. */
export function newSeat(live: LiveCall, device: Device, purpose: Purpose): Seat {
  admissions += 1;
  return {
    ...purpose,
    callId: live.id,
    device,
    deviceId: device.id,
    sessionId: device.sessionId,
    status: 'admitted',
    generation: live.room?.generation ?? generation,
    revision: admissions,
    participantIdentity: `owner_${device.id}_${admissions}`,
    expiresAt: Date.now() + admissionMs,
    connected: false,
  };
}

/** Holds the seat for its device until it connects, or has taken too long. */
export function giveSeat(live: LiveCall, seat: Seat): Seat {
  live.seats.set(seat.device, seat);
  after(live, admissionMs, () => {
    if (!seat.connected && live.holder !== seat) dismiss(live, seat);
  });
  return seat;
}

export function admissionOf({ callId, generation, participantIdentity }: Seat): LineAdmission {
  return { callId, generation, participantIdentity, media: { backend: lineMediaBackend } };
}

export function connectSeat(seat: Seat): void {
  if (seat.connected) return;
  seat.connected = true;
  seat.onConnected();
}

/** From now on the owner's side of the call is heard on this seat's device. */
export function makeHolder(live: LiveCall, seat: Seat): void {
  live.holder = seat;
  seat.onGone = undefined;
  const ownerAudio = { kind: 'device', label: seat.device.label, deviceId: seat.deviceId };
  change(live, {
    ownerAudio: { ...ownerAudio, connectedAt: Date.now() },
    ownerDroppedAt: undefined,
  });
}

/** Tells the record where the call is moving to, or that it no longer is. */
export function showMove(live: LiveCall, target?: Device): void {
  const { ownerAudio } = recordOf(live);
  if (ownerAudio) change(live, { ownerAudio: { ...ownerAudio, movingTo: target?.label } });
}

/** Takes a seat away, and tells its phone: the app does not hang up there. */
export function dismiss(live: LiveCall, seat: Seat): void {
  if (live.seats.get(seat.device) !== seat) return;
  seat.device.line?.send({ type: 'stop', callId: live.id });
  vacate(live, seat);
}

/** The device has gone by itself. */
export function vacate(live: LiveCall, seat: Seat): void {
  live.seats.delete(seat.device);
  if (live.holder === seat) {
    live.holder = undefined;
    change(live, { ownerAudio: undefined });
  }
  seat.onGone?.();
}
