import type {
  ContactIdentityAssertion,
  ContactIdentitySeparation,
  ContactIdentityState,
} from '../records/identityState';
import { type Groups, join, joinedGroups } from './groups';
import type { Standing } from './standing';

/** Sources that hang together by shared keys and links, so that nothing outside bears on them. */
export interface Circle {
  readonly sources: readonly Standing[];
  /** The links between them that aren't withdrawn. */
  readonly links: ContactIdentityAssertion[];
  /** The separations that stand and have both their sides in the circle. */
  readonly separations: ContactIdentitySeparation[];
}

/** Divides sources into circles. Most sources share nothing and are alone. */
export function findCircles(
  sources: readonly Standing[],
  state: ContactIdentityState,
): { circles: Circle[]; alone: Standing[]; holders: Map<string, Standing> } {
  const links = state.assertions.filter((link) => !link.withdrawn);
  const groups: Groups<Standing> = new Map();
  const holders = joinByKeys(sources, groups);
  joinByLinks(sources, links, groups);

  const circles = joinedGroups(groups).map((members): Circle => ({
    sources: members,
    links: [],
    separations: [],
  }));
  const circleOf = new Map<string, Circle>();
  for (const circle of circles) {
    const ids = circle.sources.map((source) => source.id);
    for (const source of circle.sources) {
      source.circle = ids;
      circleOf.set(source.id, circle);
    }
  }
  for (const link of links) {
    const circle = circleOf.get(link.leftId);
    if (circle && circle === circleOf.get(link.rightId)) circle.links.push(link);
  }
  for (const separation of state.separations) {
    if (separation.cleared) continue;
    const left = new Set(separation.left.map((id) => circleOf.get(id)));
    for (const circle of new Set(separation.right.map((id) => circleOf.get(id)))) {
      if (circle && left.has(circle)) circle.separations.push(separation);
    }
  }
  return { circles, alone: sources.filter((source) => !groups.has(source)), holders };
}

/** Joins the sources that share a number or an address, and gives one holder of each. */
function joinByKeys(sources: readonly Standing[], groups: Groups<Standing>): Map<string, Standing> {
  const holders = new Map<string, Standing>();
  for (const source of sources) {
    for (const key of source.keys) {
      const holder = holders.get(key);
      if (holder) join(groups, holder, source);
      else holders.set(key, source);
    }
  }
  return holders;
}

function joinByLinks(
  sources: readonly Standing[],
  links: readonly ContactIdentityAssertion[],
  groups: Groups<Standing>,
): void {
  const linkedIds = new Set(links.flatMap((link) => [link.leftId, link.rightId]));
  const linked = sources.filter((source) => linkedIds.has(source.id));
  const byId = new Map(linked.map((source) => [source.id, source]));
  for (const { leftId, rightId } of links) {
    const left = byId.get(leftId);
    const right = byId.get(rightId);
    if (left && right) join(groups, left, right);
  }
}
