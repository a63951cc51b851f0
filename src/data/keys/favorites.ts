/*
 * Keeps lists of favorite ids per scope in a key-value store, next to a list for the whole device
 * from which ids can be taken over. Reads and changes of a scope go through one queue, since a
 * change reads the whole list and writes it back. After a wipe, writes to the scope are dropped
 * until a read through the queue has waited for the deletion and admitted the scope again.
 */
import { z } from 'zod';
import { createTurns, parsedJson } from '@/domain';
import { accountScopePrefix, createScopeForgetting } from '../storage/scopeForgetting';
import type { KeyValueStore } from '../storage/workspaceCacheStore';

/** An earlier version kept one list for the whole device. */
const LEGACY_KEY = 'vizez_favorites';
const savedKey = (scope: string) => `vizez_favorites_${scope}`;
/** The ids that were taken over from the legacy list once, and are not offered again. */
const reviewedKey = (scope: string) => `vizez_favorites_reviewed_${scope}`;

const Ids = z.array(z.string());
const forgetting = createScopeForgetting();

export type ScopedFavorites = { ids: string[]; legacyIds: string[] };

export type FavoritePersistence = {
  read(scope: string, withLegacy: boolean): Promise<ScopedFavorites>;
  select(scope: string, id: string, on: boolean): Promise<void>;
  /** Takes ids of the legacy list over; gives the new list. */
  restore(scope: string, ids: readonly string[]): Promise<string[]>;
};

/** An unreadable list stays stored: it is the only copy there is. */
export function parseFavoriteIds(text: string | null): string[] {
  // A missing list is an empty one, while text that isn't an array of strings throws. Changes read
  // before they write, so the throw also keeps them from replacing it.
  const ids = text === null ? [] : Ids.safeParse(parsedJson(text)).data;
  if (!ids) throw new Error('Saved favorites contain invalid data');
  return ids;
}

async function readIds(store: KeyValueStore, key: string): Promise<string[]> {
  return parseFavoriteIds(await store.getItem(key));
}

async function writeIds(store: KeyValueStore, scope: string, key: string, ids: string[]) {
  // Asked right before the write, because a wipe may have come while the list was being read. A
  // refused write is dropped without an error.
  if (!forgetting.refused(scope)) await store.setItem(key, JSON.stringify(ids));
}

export async function readScopedFavorites(
  store: KeyValueStore,
  scope: string,
  withLegacy: boolean,
): Promise<ScopedFavorites> {
  const keys = withLegacy ? [savedKey(scope), LEGACY_KEY, reviewedKey(scope)] : [savedKey(scope)];
  // Without the legacy list only the first key is read; the defaults then leave nothing to offer.
  const [ids = [], legacy = [], reviewed = []] = await Promise.all(
    keys.map((key) => readIds(store, key)),
  );
  const known = new Set([...ids, ...reviewed]);
  return { ids, legacyIds: legacy.filter((id) => !known.has(id)) };
}

export async function restoreReviewedFavorites(
  store: KeyValueStore,
  scope: string,
  restored: readonly string[],
): Promise<string[]> {
  // Both lists are read before either is written, so an unreadable one stops the takeover with
  // nothing changed.
  const [saved, reviewed] = await Promise.all([
    readIds(store, savedKey(scope)),
    readIds(store, reviewedKey(scope)),
  ]);
  const ids = mergeRestoredFavoriteIds(saved, restored);
  // The favorites go first. If the second write fails, the ids are saved already; the other way
  // round they would be neither saved nor offered again.
  await writeIds(store, scope, savedKey(scope), ids);
  await writeIds(store, scope, reviewedKey(scope), mergeRestoredFavoriteIds(reviewed, restored));
  return ids;
}

export function mergeRestoredFavoriteIds(
  ids: readonly string[],
  restored: readonly string[],
  excluded?: ReadonlySet<string>,
): string[] {
  // Ids keep their order and the first of two equal ones stays. The exclusion concerns only
  // restored ids: a, b with b, c restored and c excluded gives a, b.
  return [...new Set([...ids, ...restored.filter((id) => !excluded?.has(id))])];
}

/** The operations of one scope run one after another. */
export function createFavoritePersistence(store: KeyValueStore): FavoritePersistence {
  const chains = new Map<string, { inTurn: ReturnType<typeof createTurns>; waiting: number }>();

  function inTurnOf<Result>(scope: string, step: () => Promise<Result>): Promise<Result> {
    const chain = chains.get(scope) ?? { inTurn: createTurns(), waiting: 0 };
    chains.set(scope, chain);
    chain.waiting += 1;
    // The queue goes when its last step has ended, well or not, so scopes no longer in use don't
    // pile up.
    return chain.inTurn(step).finally(() => (chain.waiting -= 1) === 0 && chains.delete(scope));
  }

  return {
    read: (scope, withLegacy) =>
      inTurnOf(scope, async () => {
        // Admitting before the deletion is over would let a new favorite be written and then
        // deleted with the old ones.
        await forgetting.settled(scope);
        forgetting.admit(scope);
        return readScopedFavorites(store, scope, withLegacy);
      }),
    select: (scope, id, on) =>
      inTurnOf(scope, async () => {
        const ids = new Set(await readIds(store, savedKey(scope)));
        if (on) ids.add(id);
        else ids.delete(id);
        await writeIds(store, scope, savedKey(scope), [...ids]);
      }),
    restore: (scope, ids) => inTurnOf(scope, () => restoreReviewedFavorites(store, scope, ids)),
  };
}

export const forgetFavoriteScopes = forgetting.forget;

/**
 * The legacy list has no owner, so the wipe of any account takes it too.
 */
export function isAccountFavoritesKey(accountId: string, identity: string) {
  const prefix = accountScopePrefix(accountId);
  return (key: string): boolean =>
    key === LEGACY_KEY ||
    [savedKey, reviewedKey].some(
      (keyOf) => key === keyOf(identity) || key.startsWith(keyOf(prefix)),
    );
}
