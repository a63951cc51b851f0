import { type CarrierSyncRecord, decodeCarrierSyncRecord } from '@/domain';
import { pause } from '@/platform/pause';
import type { SavedVersion } from './savedSyncState';

const SLICE_DECODES = 100;
const SLICE_MS = 4;

const decoded = new WeakMap<object, CarrierSyncRecord | undefined>();

/** The channel context that came with a record. One that doesn't decode counts as none. */
export function readAdvisoryContext(value: unknown): CarrierSyncRecord | undefined {
  if (typeof value !== 'object' || value === null) return undefined;
  if (!decoded.has(value)) decoded.set(value, decodeOrNothing(value));
  return decoded.get(value);
}

function decodeOrNothing(value: object): CarrierSyncRecord | undefined {
  try {
    return decodeCarrierSyncRecord(value);
  } catch {
    return undefined;
  }
}

/** Decodes saved contexts ahead of their use, in slices that leave the thread free between them. */
export async function prepareCarrierContexts(versions: readonly SavedVersion[]): Promise<void> {
  const contexts = versions.filter(({ deleted, channelContext }) => !deleted && channelContext);
  let decodes = 0;
  let began = performance.now();
  for (const { channelContext } of contexts) {
    if (decodes >= SLICE_DECODES || (decodes > 0 && performance.now() - began >= SLICE_MS)) {
      await pause(0);
      decodes = 0;
      began = performance.now();
    }
    readAdvisoryContext(channelContext);
    decodes += 1;
  }
}
