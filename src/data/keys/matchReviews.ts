/*
 * Holds the reviewed match ids of each scope in memory for views and writes them to the cache
 * store. A scope's list is loaded once, by its first view or mark; marks made before that are
 * shown at once, remembered, and applied to the stored list when it arrives. A wipe drops the
 * scope's state, which also tells a load under way to stop.
 */
import { useEffect } from 'react';
import { parsedJson } from '@/domain';
import { createStore, useStore } from '@/state';
import { accountScopePrefix, createScopeForgetting } from '../storage/scopeForgetting';
import { type KeyValueStore, workspaceCacheStore } from '../storage/workspaceCacheStore';

type Ids = ReadonlySet<string>;

type Reading = {
  state: 'unread' | 'reading' | 'read';
  /** What the owner marked before the stored list was known. */
  earlyMarks: Map<string, boolean>;
};

const reviewKey = (scope: string) => `vizez_contact_matches_reviewed_${scope}`;

const noIds: Ids = new Set();
const shown = createStore<ReadonlyMap<string, Ids>>(new Map());
/**
 * The entry's identity matters: a load compares it with its own to notice a wipe.
 */
const readings = new Map<string, Reading>();
const forgetting = createScopeForgetting();

export async function readMatchReviewAnswers(
  store: KeyValueStore,
  scope: string,
): Promise<string[]> {
  const stored = parsedJson((await store.getItem(reviewKey(scope))) ?? '');
  // Anything but an array counts as empty. A failing store still rejects, and `load` relies on
  // that to try again.
  return Array.isArray(stored) ? stored.filter((id) => typeof id === 'string') : [];
}

/** The possible matches among contacts that the owner has looked at. */
export function useReviewedMatches(scope: string): Ids {
  useEffect(() => {
    if (scope !== '') void load(scope);
  }, [scope]);
  return useStore(shown, (scopes) => scopes.get(scope) ?? noIds);
}

/** Shows at once. It is stored only together with the stored list, never in place of it. */
export function markMatchReviewed(scope: string, id: string, reviewed: boolean): void {
  // Only a view opens a wiped account's scope again; a late mark must not.
  if (scope === '' || (forgetting.refused(scope) && !readings.has(scope))) return;
  const before = shown.get().get(scope) ?? noIds;
  const ids = withMarks(before, [[id, reviewed]]);
  // One mark adds or removes at most one id, so equal sizes mean that nothing changed.
  const changed = ids.size !== before.size;
  if (changed) show(scope, ids);
  const reading = readingOf(scope);
  if (reading.state !== 'read') {
    // Kept even if nothing changed on screen: taking away a must still remove it from a stored
    // list that isn't known yet.
    reading.earlyMarks.set(id, reviewed);
    void load(scope);
  } else if (changed) {
    store(scope, ids);
  }
}

async function load(scope: string): Promise<void> {
  const reading = readingOf(scope);
  if (reading.state !== 'unread') return;
  reading.state = 'reading';
  const isForgotten = () => readings.get(scope) !== reading;
  try {
    await forgetting.settled(scope);
    // A reading from before a wipe must not go on to admit the scope, as that would open it to
    // late writes.
    if (isForgotten()) return;
    forgetting.admit(scope);
    const stored = await readMatchReviewAnswers(workspaceCacheStore, scope);
    // Asked again, because a wipe may have come during the read and the list would bring back what
    // it deleted.
    if (isForgotten()) return;
    reading.state = 'read';
    // Stored a, b with early marks c on and a off gives b, c. No await follows, so no mark can
    // slip in between.
    const ids = withMarks(stored, reading.earlyMarks);
    if (ids.size > 0) show(scope, ids);
    if (reading.earlyMarks.size > 0) store(scope, ids);
  } catch {
    // The next mark or view tries again.
    reading.state = 'unread';
  }
}

function readingOf(scope: string): Reading {
  const reading = readings.get(scope) ?? { state: 'unread', earlyMarks: new Map() };
  readings.set(scope, reading);
  return reading;
}

function withMarks(before: Iterable<string>, marks: Iterable<[string, boolean]>): Ids {
  const ids = new Set(before);
  for (const [id, reviewed] of marks) {
    if (reviewed) ids.add(id);
    else ids.delete(id);
  }
  return ids;
}

function show(scope: string, ids: Ids): void {
  shown.set((scopes) => new Map(scopes).set(scope, ids));
}

function store(scope: string, ids: Ids): void {
  if (forgetting.refused(scope)) return;
  // A failed write leaves the mark on screen, and the next change stores the whole list again.
  workspaceCacheStore.setItem(reviewKey(scope), JSON.stringify([...ids])).catch(() => {});
}

export function forgetMatchReviews(
  accountId: string,
  identity: string,
  deleted?: Promise<unknown>,
) {
  const owns = forgetting.forget(accountId, identity, deleted);
  // Without its entry a load under way stops, and marks are ignored until a view opens the scope
  // again.
  for (const scope of readings.keys()) if (owns(scope)) readings.delete(scope);
  shown.set((scopes) => new Map([...scopes].filter(([scope]) => !owns(scope))));
}

export function isAccountMatchReviewKey(accountId: string, identity: string) {
  return (key: string): boolean =>
    key === reviewKey(identity) || key.startsWith(reviewKey(accountScopePrefix(accountId)));
}
