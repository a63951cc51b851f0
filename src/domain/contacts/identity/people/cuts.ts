import type { ContactIdentitySeparation } from '../records/identityState';
import { type Groups, join, joinedGroups } from './groups';
import type { Link, Member } from './member';

/** Two sides of a circle that no person may cross. */
export interface Cut {
  readonly left: ReadonlySet<Member>;
  readonly right: ReadonlySet<Member>;
}

/** Marks the members with the sides that they are on and the torn groups that they are in. */
export function markCuts(cuts: readonly Cut[]): void {
  cuts.forEach((cut, index) => {
    for (const member of cut.left) member.sides.push(index + 1);
    for (const member of cut.right) member.sides.push(-index - 1);
  });
  cuts.flatMap(isolatedForCut).forEach((group, index) => {
    for (const member of group) member.torn += `${index} `;
  });
}

/**
 * The cut that a separation makes: its two sides, each with the sources that the owner has since
 * confirmed to be the same as one of that side.
 */
export function resolvedCut(
  separation: ContactIdentitySeparation,
  links: readonly Link[],
  members: ReadonlyMap<string, Member>,
): Cut {
  const later = links.filter(
    ({ assertion }) =>
      assertion.origin === 'confirmed' && assertion.createdAt > separation.createdAt,
  );
  const joined: Groups<Member> = new Map();
  for (const { left, right } of later) join(joined, left, right);

  const groups = joinedGroups(joined);
  const left = present(separation.left, members);
  const right = present(separation.right, members);
  return {
    left: widened(left, right, groups),
    right: widened(right, left, groups),
  };
}

function present(ids: readonly string[], members: ReadonlyMap<string, Member>): Set<Member> {
  return new Set(ids.map((id) => members.get(id)).filter((member) => member !== undefined));
}

function widened(
  side: ReadonlySet<Member>,
  other: ReadonlySet<Member>,
  groups: readonly (readonly Member[])[],
): Set<Member> {
  const joining = groups.filter(
    (group) =>
      group.some((member) => side.has(member)) && !group.some((member) => other.has(member)),
  );
  return new Set([...side, ...joining.flat()]);
}

/** The groups on neither side that reach both: nobody can say on which side they belong. */
export function isolatedForCut(cut: Cut): Member[][] {
  const isOutside = (member: Member) => !cut.left.has(member) && !cut.right.has(member);
  const seen = new Set<Member>();
  const isolated: Member[][] = [];
  for (const start of [...cut.left].flatMap((member) => member.near)) {
    if (seen.has(start) || !isOutside(start)) continue;
    const group = reachable(start, isOutside);
    for (const member of group) seen.add(member);
    if (group.some((member) => member.near.some((other) => cut.right.has(other)))) {
      isolated.push(group);
    }
  }
  return isolated;
}

function reachable(start: Member, isAllowed: (member: Member) => boolean): Member[] {
  const reached = new Set([start]);
  // The set grows while it is walked, until nobody new is near.
  for (const member of reached) {
    for (const other of member.near) if (isAllowed(other)) reached.add(other);
  }
  return [...reached];
}

/**
 * Whether a link between two members may join their people. The two members decide it alone: on any
 * chain of links between the two sides of a cut, one link crosses the cut itself or the edge of a
 * group torn by it. So refusing those links keeps whole people apart, in whatever order they join.
 */
export function canJoin({ left, right }: { left: Member; right: Member }): boolean {
  return left.torn === right.torn && !areOpposed(left.sides, right.sides);
}

export function areOpposed(sides: readonly number[], others: readonly number[]): boolean {
  return sides.some((side) => others.includes(-side));
}
