import type { ContactIdentityAssertion } from '../records/identityState';
import { required } from '../records/reject';
import type { Circle } from './circles';
import { canJoin, markCuts, resolvedCut } from './cuts';
import { areJoined, joinedGroups } from './groups';
import { addStrong, applyExisting } from './joinPeople';
import { findMatches } from './matches';
import { circleMembers, type Link, type Member } from './member';
import type { ContactIdentityCandidate } from './projection';
import { questions, spreadSides } from './questions';
import type { Standing } from './standing';

/** The candidates of one left source, and those of them to ask the owner about. */
export interface CandidateRow {
  /** The id of the left source as JSON text, by which the rows are ordered. */
  readonly quotedId: string;
  readonly candidates: readonly ContactIdentityCandidate[];
  readonly review: readonly ContactIdentityCandidate[];
}

export interface SettledCircle {
  /** The sources of each person. */
  readonly people: readonly Standing[][];
  readonly rows: readonly CandidateRow[];
  readonly ambiguous: readonly string[];
  /** The links that hold, whether they may join or not. */
  readonly active: readonly ContactIdentityAssertion[];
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
  const strong = rows.flatMap((row) => row.strong);
  strong.forEach(bringNear);

  // Up to here only strong matches are near each other, and an automatic link stands on one.
  const active = circle.links.map((assertion) => linkBetween(assertion, byId)).filter(stands);
  active.forEach(bringNear);
  markCuts(circle.separations.map((separation) => resolvedCut(separation, active, byId)));

  const { people, suppressed } = applyExisting(active);
  const unlinked = strong.filter(
    (match) => canJoin(match) && !areJoined(people, match.left, match.right),
  );
  const added = linkAt === undefined ? [] : addStrong(unlinked, people, linkAt);

  spreadSides(people);
  // Where nothing joins or parts the members, as in most offices, every match is a question.
  const isPlain = strong.length + active.length + circle.separations.length === 0;
  const alone = members.filter((member) => !people.has(member)).map((member) => [member]);
  return {
    people: [...alone, ...joinedGroups(people)].map((group) => group.map(({ source }) => source)),
    rows: rows.map((row) => ({
      quotedId: row.left.quotedId,
      candidates: row.candidates,
      review: isPlain ? row.candidates : questions(row, people, byId),
    })),
    ambiguous: members.filter((member) => member.torn !== '').map(({ source }) => source.id),
    active: active.map((link) => link.assertion),
    suppressed,
    added,
    unlinked: linkAt === undefined ? unlinked.slice(0, 1).map(({ left }) => left.source.id) : [],
  };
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
  return { assertion, left, right };
}

function stands({ assertion, left, right }: Link): boolean {
  return assertion.origin === 'confirmed' || left.near.includes(right);
}
