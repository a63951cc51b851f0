import { z } from 'zod';
import { decode } from '@/domain/base/record';
import { refused } from '@/domain/calls/liveError';
import type { Call } from '../../../endpoint';
import { type Device, deviceOf } from './device';

const NamesDevice = z.object({ deviceId: z.string().min(1) });

/** A shared account's commands name their device in the body alone, some personal ones in a header. */
export function askingDevice({ actor, body, headers }: Call): Device {
  const id = decode(NamesDevice, body)?.deviceId ?? headers.get('X-Vuvov-Device');
  if (!id) throw refused(400, 'Name this device.');
  return deviceOf(actor, id);
}
