import type { ContactIdentityState } from '../records/identityState';
import { required } from '../records/reject';
import type { Findings } from './findings';
import { describeSource, type Standing } from './standing';

/** The sources that a derivation has to look at. */
export interface Scope {
  readonly standings: readonly Standing[];
  isAffected(id: string): boolean;
}

/**
 * Finds the sources on which anything may have changed since the earlier findings: those that differ,
 * those who share a key or a link with one of them, and the whole circles of all these.
 */
export function findScope(
  state: ContactIdentityState,
  places: () => ReadonlyMap<string, number>,
  earlier: Findings,
  extend: boolean,
): Scope {
  if (earlier.standings.length === 0) {
    const standings = state.sources.map((source, place) => describeSource(state, source, place));
    return { standings, isAffected: () => true };
  }

  const placeOf = (id: string) => required(places().get(id));
  const knownAt = (id: string) => earlier.standings[placeOf(id)];
  const changed = changedSources(earlier.given, state);
  const renewed = [...changed].map((id) => {
    const place = placeOf(id);
    return describeSource(state, required(state.sources[place]), place);
  });

  const affected = new Set([...changed, ...(extend ? earlier.unlinked : [])]);
  const add = (id: string) => affected.add(id);
  const holderOf = holderFinder(earlier);
  for (const key of renewed.flatMap((standing) => standing.keys)) {
    const holder = holderOf(key);
    if (holder !== undefined) add(holder);
  }
  for (const { withdrawn, leftId, rightId } of state.assertions) {
    if (!withdrawn && (affected.has(leftId) || affected.has(rightId))) add(leftId).add(rightId);
  }
  // The set grows while it is walked, until no circle is left that is only partly in it.
  for (const id of affected) knownAt(id)?.circle?.forEach(add);

  for (const id of affected) {
    if (changed.has(id)) continue;
    renewed.push({ ...required(knownAt(id)), circle: undefined, personId: undefined });
  }
  return { standings: renewed, isAffected: (id) => affected.has(id) };
}

/** Finds a source that held a key. One is enough, as all who hold it are in one circle. */
function holderFinder({ holders, standings }: Findings): (key: string) => string | undefined {
  let current: ReadonlyMap<string, string> | undefined;
  return (key) => {
    const holder = holders.get(key);
    if (!holder) return undefined;
    const known = standings[holder.place];
    if (known?.keys.includes(key)) return known.id;
    // The one that was noted has let go of it, as all do whose address book was withdrawn.
    current ??= new Map(standings.flatMap(({ id, keys }) => keys.map((held) => [held, id])));
    return current.get(key);
  };
}

/** The ids of the sources that differ between two states, in what they hold or what was decided on them. */
function changedSources(before: ContactIdentityState, after: ContactIdentityState): Set<string> {
  const ids = new Set<string>();
  const add = (id: string) => ids.add(id);
  forChanges(before.sources, after.sources, (source) => add(source.id));
  forChanges(before.anchors, after.anchors, (anchor) => add(anchor.sourceId));
  forChanges(before.selfDecisions, after.selfDecisions, (decision) => add(decision.sourceId));
  forChanges(before.assertions, after.assertions, ({ leftId, rightId }) => {
    add(leftId);
    add(rightId);
  });
  forChanges(before.separations, after.separations, ({ left, right }) => {
    left.forEach(add);
    right.forEach(add);
  });
  return ids;
}

/** Visits the items of either list that the other doesn't hold at the same place. */
function forChanges<T>(before: readonly T[], after: readonly T[], visit: (item: T) => void): void {
  if (before === after) return;
  before.forEach((item, place) => item !== after[place] && visit(item));
  after.forEach((item, place) => item !== before[place] && visit(item));
}
