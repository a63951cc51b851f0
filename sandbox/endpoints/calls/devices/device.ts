import { randomUUID } from 'node:crypto';
import type { DevicePresence } from '@/domain/calls/ringing/devicePresence';
import type { LineEvent } from '@/platform/simulated/lineProtocol';
import { type Account, perAccount } from '../../../account';

/** A phone on which somebody is signed in. It takes their own calls and their shared accounts'. */
export type Device = {
  readonly id: string;
  readonly person: Account;
  readonly sessionId: string;
  label: string;
  presence?: DevicePresence;
  /** There while the device is registered for calls. */
  line?: { send(event: LineEvent): void; close(): void };
};

export const devicesOf = perAccount(() => new Map<string, Device>());

export function newDevice(person: Account, id: string, label = 'Android device'): Device {
  return { id, person, label, sessionId: randomUUID() };
}

/** A device is known from the first request that names it. */
export function deviceOf(person: Account, id: string): Device {
  const device = devicesOf(person).get(id) ?? newDevice(person, id);
  devicesOf(person).set(id, device);
  return device;
}
