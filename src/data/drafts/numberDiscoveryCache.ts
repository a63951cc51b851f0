/*
 * Stores one record of number choices for each identity, checks it when it is read, and wipes it.
 * Writers and wipes share one forgetting state, so a writer that was opened before a wipe can't
 * bring the record back after it.
 */
import { z } from 'zod';
import { createTurns, NumberDiscoveryDraft, parsedJson } from '@/domain';
import { createForgetting } from '../storage/forgetting';
import type { KeyValueStore, TrackedStorage } from '../storage/workspaceCacheStore';

export const NumberDiscoveryCacheRecord = z.object({
  draft: NumberDiscoveryDraft,
  /** The service hasn't taken this version yet. */
  pendingSync: z.boolean(),
  /** Counts the versions on this device. */
  revision: z.int().min(0),
});
export type NumberDiscoveryCacheRecord = z.infer<typeof NumberDiscoveryCacheRecord>;

const forgetting = createForgetting();

export function numberDiscoveryCacheKey(identity: string): string {
  return `vizez-number-discovery-v1:${identity}`;
}

export async function readNumberDiscoveryCache(
  store: KeyValueStore,
  identity: string,
): Promise<NumberDiscoveryCacheRecord | null> {
  const key = numberDiscoveryCacheKey(identity);
  const text = await store.getItem(key);
  if (!text) return null;
  const record = NumberDiscoveryCacheRecord.safeParse(parsedJson(text)).data;
  // An unsound record is removed so that it isn't met again. If that fails, the caller still gets
  // null.
  if (!record) await store.removeItem(key).catch(() => {});
  return record ?? null;
}

export function forgetNumberDiscoveryCache(store: TrackedStorage, identity: string): Promise<void> {
  return forgetting.wipe(identity, async () => {
    // A write that is already under way has to end first, or it could land after the removal.
    await store.idle();
    await store.removeItem(numberDiscoveryCacheKey(identity));
  });
}

/** Writes one record after another, and none any more once the identity is wiped. */
export function openNumberDiscoveryCache(store: KeyValueStore, identity: string) {
  const isForgotten = forgetting.open(identity);
  const inTurn = createTurns();
  return (record: NumberDiscoveryCacheRecord) =>
    inTurn(async () => {
      // This is checked when the turn comes, not when the write was asked for, since a wipe may
      // have come in between. A refused write resolves like a stored one, so the caller isn't
      // told.
      await forgetting.settled(identity);
      if (isForgotten()) return;
      await store.setItem(numberDiscoveryCacheKey(identity), JSON.stringify(record));
    });
}
