import type { ContactIdentityAssertion, ContactIdentitySeparation } from '../records/identityState';
import { createGroups, type Groups } from './groups';
import type { PersonSource } from './personSource';

/** Sources that hang together by shared keys and links, so that nothing outside bears on them. */
export interface Circle {
  readonly sources: readonly PersonSource[];
  /** The links between them. */
  readonly links: ContactIdentityAssertion[];
  /** The separations that have both their sides in the circle. */
  readonly separations: ContactIdentitySeparation[];
}

/** Divides sources into circles. Most sources share nothing and are alone. */
export function findCircles(
  sources: ReadonlyMap<string, PersonSource>,
  links: readonly ContactIdentityAssertion[],
  separations: readonly ContactIdentitySeparation[],
): { circles: Circle[]; alone: PersonSource[] } {
  const groups = connectSources(sources, links);
  const circles = groups
    .joined()
    .map((members): Circle => ({ sources: members, links: [], separations: [] }));
  const circleOf = new Map(
    circles.flatMap((circle) => circle.sources.map((source) => [source.id, circle])),
  );
  for (const link of links) {
    const circle = circleOf.get(link.leftId);
    if (circle && circle === circleOf.get(link.rightId)) circle.links.push(link);
  }
  for (const separation of separations) {
    const left = new Set(separation.left.map((id) => circleOf.get(id)));
    for (const circle of new Set(separation.right.map((id) => circleOf.get(id)))) {
      if (circle && left.has(circle)) circle.separations.push(separation);
    }
  }
  return { circles, alone: [...sources.values()].filter(groups.isAlone) };
}

function connectSources(
  sources: ReadonlyMap<string, PersonSource>,
  links: readonly ContactIdentityAssertion[],
): Groups<PersonSource> {
  const groups = createGroups<PersonSource>();
  const firstWith = new Map<string, PersonSource>();
  for (const source of sources.values()) {
    for (const key of source.keys) {
      const first = firstWith.get(key);
      if (first) groups.join(first, source);
      else firstWith.set(key, source);
    }
  }
  for (const { leftId, rightId } of links) {
    const left = sources.get(leftId);
    const right = sources.get(rightId);
    if (left && right) groups.join(left, right);
  }
  return groups;
}
