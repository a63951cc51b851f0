import { workspaceCacheStore } from '@/data';
import { parsedObject } from '@/api/parsedObject';
import type { DeviceAccountRecord } from './accountEnding';

/** One record for the whole device, whatever service address the accounts belong to. */
const RECORD_KEY = 'vizez-device-account-v1';

export async function readDeviceAccounts(): Promise<DeviceAccountRecord> {
  const { held, pending } = parsedObject(await workspaceCacheStore.getItem(RECORD_KEY)) ?? {};
  return {
    held: isText(held) ? held : null,
    pending: Array.isArray(pending) ? pending.filter(isText) : [],
  };
}

export function writeDeviceAccounts({ held, pending }: DeviceAccountRecord): Promise<void> {
  return held || pending.length > 0
    ? workspaceCacheStore.setItem(RECORD_KEY, JSON.stringify({ held, pending }))
    : workspaceCacheStore.removeItem(RECORD_KEY);
}

/** A device without a record may still remember who was signed in. */
export async function withRememberedFallback(
  record: Promise<DeviceAccountRecord>,
  rememberedId: () => Promise<string | null>,
): Promise<DeviceAccountRecord> {
  const { held, pending } = await record;
  return { held: held ?? (await rememberedId().catch(() => null)), pending };
}

const isText = (value: unknown): value is string => typeof value === 'string';
