import type { ContactIdentityAssertion } from '../records/identityState';
import { required } from '../records/reject';
import { pairKey, sorted } from '../records/idLists';
import type { Circle } from './circles';
import { areOpposed, canJoin, markCuts, resolvedCut } from './cuts';
import { createGroups, type Groups } from './groups';
import { findMatches, type MatchRow } from './matches';
import { circleMembers, type Link, type Member } from './member';
import type { ContactIdentityCandidate } from './projection';

/** The candidates of one left source, and those of them to ask the owner about. */
export interface CandidateRow {
  readonly leftId: string;
  readonly quotedId: string;
  readonly candidates: readonly ContactIdentityCandidate[];
  readonly review: readonly ContactIdentityCandidate[];
}

export interface SettledCircle {
  /** The source ids of each person. */
  readonly people: readonly string[][];
  readonly rows: readonly CandidateRow[];
  readonly ambiguous: readonly string[];
  /** Automatic links whose match is no longer strong. */
  readonly withdrawn: readonly ContactIdentityAssertion[];
  readonly suppressed: readonly ContactIdentityAssertion[];
  /** The new automatic links. */
  readonly added: readonly ContactIdentityAssertion[];
  /** A source with a strong match that waits for its link, if there is any. */
  readonly unlinked: readonly string[];
}

/** Finds the people of a circle. With a revision, strong matches are linked as of that revision. */
export function settleCircle(circle: Circle, linkAt: number | undefined): SettledCircle {
  const members = circleMembers(circle.sources);
  const byId = new Map(members.map((member) => [member.source.id, member]));
  const rows = findMatches(members);
  const strong = rows.flatMap((row) => strongMatches(row, byId));
  strong.forEach(bringNear);

  // Up to here only strong matches are near each other, and an automatic link stands on one.
  const links = circle.links.map((assertion) => linkBetween(assertion, byId));
  const active = links.filter((link) => link.stands);
  active.forEach(bringNear);
  markCuts(circle.separations.map((separation) => resolvedCut(separation, active, byId)));

  const people = createGroups<Member>();
  for (const { left, right } of active) if (canJoin(left, right)) people.join(left, right);
  const unlinked = strong.filter(
    ({ left, right }) => canJoin(left, right) && !people.areJoined(left, right),
  );
  const added = linkAt === undefined ? [] : addStrong(unlinked, people, linkAt);

  const groups = [...members.filter(people.isAlone).map((member) => [member]), ...people.joined()];
  const ambiguous = memberIds(members.filter((member) => member.torn !== ''));
  // Where nothing joins or parts the members, as in most offices, every match is a question.
  const isPlain = strong.length + active.length + circle.separations.length === 0;
  const sides = sidesOfPeople(groups);
  return {
    people: groups.map(memberIds),
    rows: rows.map(({ left, candidates }) => ({
      leftId: left.source.id,
      quotedId: left.source.quotedId,
      candidates,
      review: isPlain ? candidates : questions(candidates, sides, (id) => ambiguous.includes(id)),
    })),
    ambiguous,
    withdrawn: links.filter((link) => !link.stands).map((link) => link.assertion),
    suppressed: active
      .filter(({ left, right }) => !canJoin(left, right))
      .map((link) => link.assertion),
    added,
    unlinked: linkAt === undefined ? unlinked.slice(0, 1).map((match) => match.left.source.id) : [],
  };
}

interface StrongMatch {
  readonly left: Member;
  readonly right: Member;
  readonly candidate: ContactIdentityCandidate;
}

function strongMatches(
  { left, candidates }: MatchRow,
  members: ReadonlyMap<string, Member>,
): StrongMatch[] {
  return candidates
    .filter((candidate) => candidate.tier === 'strong')
    .map((candidate) => ({ left, right: required(members.get(candidate.rightId)), candidate }));
}

function bringNear({ left, right }: { left: Member; right: Member }): void {
  left.near.push(right);
  right.near.push(left);
}

function linkBetween(
  assertion: ContactIdentityAssertion,
  members: ReadonlyMap<string, Member>,
): Link {
  const left = required(members.get(assertion.leftId));
  const right = required(members.get(assertion.rightId));
  const stands = assertion.origin === 'confirmed' || left.near.includes(right);
  return { assertion, left, right, stands };
}

function memberIds(members: readonly Member[]): string[] {
  return sorted(members.map((member) => member.source.id));
}

/** Links the strong matches that aren't one person yet. */
function addStrong(
  matches: readonly StrongMatch[],
  people: Groups<Member>,
  revision: number,
): ContactIdentityAssertion[] {
  const added: ContactIdentityAssertion[] = [];
  for (const { left, right, candidate } of matches) {
    if (people.areJoined(left, right)) continue;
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
      beforeLeft: memberIds(people.of(left)),
      beforeRight: memberIds(people.of(right)),
    });
    people.join(left, right);
  }
  return added;
}

/** The sides of cuts that the sources of one person are on. */
type PersonSides = readonly number[];

function sidesOfPeople(groups: readonly (readonly Member[])[]): Map<string, PersonSides> {
  return new Map(
    groups.flatMap((group) => {
      const sides = [...new Set(group.flatMap((member) => member.sides))];
      return group.map((member) => [member.source.id, sides]);
    }),
  );
}

/** The matches between different people whom no cut keeps apart, as far as they are in doubt. */
function questions(
  candidates: readonly ContactIdentityCandidate[],
  people: ReadonlyMap<string, PersonSides>,
  isTorn: (id: string) => boolean,
): ContactIdentityCandidate[] {
  return candidates
    .filter(({ tier, leftId, rightId }) => {
      if (tier === 'strong' && !isTorn(leftId) && !isTorn(rightId)) return false;
      const left = required(people.get(leftId));
      const right = required(people.get(rightId));
      return left !== right && !areOpposed(left, right);
    })
    .map((candidate) => (candidate.tier === 'weak' ? candidate : { ...candidate, tier: 'weak' }));
}
