/*
 * Turns links and strong matches into groups of members. The groups made from existing links are
 * handed on to the strong matches, which join further in the same map. Both steps change that map
 * in place, so the order of links and matches decides what later ones find.
 */
import { pairKey, sorted } from '../records/idLists';
import type { ContactIdentityAssertion } from '../records/identityState';
import { canJoin } from './cuts';
import { areJoined, groupOf, type Groups, join } from './groups';
import type { StrongMatch } from './matches';
import type { Link, Member } from './member';

/** Makes people of the members that links join, and tells which links a cut keeps from joining. */
export function applyExisting(links: readonly Link[]): {
  people: Groups<Member>;
  suppressed: ContactIdentityAssertion[];
} {
  const people: Groups<Member> = new Map();
  const suppressed: ContactIdentityAssertion[] = [];
  for (const link of links) {
    if (canJoin(link)) join(people, link.left, link.right);
    else suppressed.push(link.assertion);
  }
  return { people, suppressed };
}

/** Links strong matches one after another, as far as they aren't one person by then. */
export function addStrong(
  matches: readonly StrongMatch[],
  people: Groups<Member>,
  revision: number,
): ContactIdentityAssertion[] {
  const added: ContactIdentityAssertion[] = [];
  for (const { left, right, candidate } of matches) {
    // After matches a-b and b-c, a match a-c gets no link, since all three are one group by then.
    if (areJoined(people, left, right)) continue;
    const { leftId, rightId, leftRevision, rightRevision, evidence } = candidate;
    added.push({
      id: `automatic:${revision}:${pairKey(leftId, rightId)}`,
      leftId,
      rightId,
      origin: 'automatic',
      withdrawn: false,
      createdAt: revision,
      policyVersion: 1,
      leftRevision,
      rightRevision,
      evidence: [...evidence],
      beforeLeft: personIds(people, left),
      beforeRight: personIds(people, right),
    });
    // This comes after the record is built, because joining grows a group's array in place and
    // beforeLeft and beforeRight must hold the people as they were.
    join(people, left, right);
  }
  return added;
}

function personIds(people: Groups<Member>, member: Member): string[] {
  return sorted(groupOf(people, member).map(({ source }) => source.id));
}
