import { foldedName } from '../../../base/texts';
import type { ContactIdentityAssertion } from '../records/identityState';
import { compare } from '../records/idLists';
import type { Standing } from './standing';

/** A number or an address that several members of a circle share. */
export interface SharedKey {
  /** What the key says of every two of its holders, as traits of a match. */
  readonly traits: number;
  /** By place. */
  readonly holders: readonly Member[];
}

/** A source while the circle it belongs to is being settled. */
export interface Member {
  readonly source: Standing;
  /** A number for its name, the same for all who are called so. */
  readonly name: number;
  /** The source's id as JSON text: pairs of sources are listed in the order of these. */
  readonly quotedId: string;
  /** Where the source stands in its circle by quoted id, and where by plain id. */
  place: number;
  rank: number;
  readonly shared: SharedKey[];
  /** The members that it is linked with or strongly matches. */
  readonly near: Member[];
  /** The sides it is on: `n` is the left of the nth cut, `-n` the right. */
  sides: number[];
  /** The groups torn between two sides that it is in, as a text that tells them apart. */
  torn: string;
}

/** A link between two members of one circle. */
export interface Link {
  readonly assertion: ContactIdentityAssertion;
  readonly left: Member;
  readonly right: Member;
}

export const NAMELESS = 0;

export function circleMembers(sources: readonly Standing[]): Member[] {
  const names = new Map([['', NAMELESS]]);
  const members = sources.map((source): Member => ({
    source,
    name: numberOf(names, foldedName(source.displayName)),
    quotedId: JSON.stringify(source.id),
    place: 0,
    rank: 0,
    shared: [],
    near: [],
    sides: [],
    torn: '',
  }));
  members.sort((a, b) => compare(a.source.id, b.source.id));
  members.forEach((member, rank) => (member.rank = rank));
  members.sort((a, b) => compare(a.quotedId, b.quotedId));
  members.forEach((member, place) => (member.place = place));
  return members;
}

function numberOf(names: Map<string, number>, name: string): number {
  const number = names.get(name) ?? names.size;
  names.set(name, number);
  return number;
}
