import type { ContactIdentityAssertion, ContactIdentityState } from '../records/identityState';
import type { Findings } from './findings';
import type { PersonSource } from './personSource';

/** The ids of the sources that differ between two states, in what they hold or what was decided on them. */
export function changedSources(
  before: ContactIdentityState,
  after: ContactIdentityState,
): Set<string> {
  return new Set([
    ...changes(before.sources, after.sources).map((source) => source.id),
    ...changes(before.anchors, after.anchors).map((anchor) => anchor.sourceId),
    ...changes(before.selfDecisions, after.selfDecisions).map((decision) => decision.sourceId),
    ...changes(before.assertions, after.assertions).flatMap((link) => [link.leftId, link.rightId]),
    ...changes(before.separations, after.separations).flatMap((cut) => [...cut.left, ...cut.right]),
  ]);
}

/** The items of either list that the other doesn't hold at the same place. */
function changes<T>(before: readonly T[], after: readonly T[]): T[] {
  if (before === after) return [];
  const changed: T[] = [];
  for (let place = 0; place < Math.max(before.length, after.length); place++) {
    if (before[place] === after[place]) continue;
    changed.push(...before.slice(place, place + 1), ...after.slice(place, place + 1));
  }
  return changed;
}

/**
 * The changed sources with everyone on whom they bear: those who share a key or a link with them, and
 * the whole circles that any of these were in.
 */
export function affectedSources(
  changed: ReadonlySet<string>,
  persons: readonly (PersonSource | undefined)[],
  links: readonly ContactIdentityAssertion[],
  earlier: Findings,
): Set<string> {
  const affected = new Set(changed);
  if (earlier.persons.length === 0) return affected;

  const keys = new Set<string>();
  for (const person of persons) {
    if (person && changed.has(person.id)) for (const key of person.keys) keys.add(key);
  }
  for (const person of persons) {
    if (person) for (const key of person.keys) if (keys.has(key)) affected.add(person.id);
  }

  let size: number;
  do {
    size = affected.size;
    for (const { leftId, rightId } of links) {
      if (affected.has(leftId)) affected.add(rightId);
      else if (affected.has(rightId)) affected.add(leftId);
    }
    for (const circle of earlier.circles) {
      if (circle.some((id) => affected.has(id))) for (const id of circle) affected.add(id);
    }
  } while (affected.size > size);
  return affected;
}
