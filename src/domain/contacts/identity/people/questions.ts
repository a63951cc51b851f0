import { required } from '../records/reject';
import { areOpposed } from './cuts';
import { areJoined, type Groups, joinedGroups } from './groups';
import type { MatchRow } from './matches';
import type { Member } from './member';
import type { ContactIdentityCandidate } from './projection';

/** Puts every member on all the sides that its person is on. */
export function spreadSides(people: Groups<Member>): void {
  for (const person of joinedGroups(people)) {
    const sides = [...new Set(person.flatMap((member) => member.sides))];
    for (const member of person) member.sides = sides;
  }
}

/**
 * The matches to ask the owner about: those in doubt, between different people whom no cut keeps
 * apart.
 */
export function questions(
  { left, candidates }: MatchRow,
  people: Groups<Member>,
  members: ReadonlyMap<string, Member>,
): ContactIdentityCandidate[] {
  return candidates
    .filter(({ tier, rightId }) => {
      const right = required(members.get(rightId));
      const isSure = tier === 'strong' && left.torn === '' && right.torn === '';
      return !isSure && !areJoined(people, left, right) && !areOpposed(left.sides, right.sides);
    })
    .map((candidate) => (candidate.tier === 'weak' ? candidate : { ...candidate, tier: 'weak' }));
}
