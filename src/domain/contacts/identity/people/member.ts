import type { ContactIdentityAssertion } from '../records/identityState';
import { compare } from '../records/idLists';
import type { PersonSource } from './personSource';

/** A number or an address that several members of a circle share. */
export interface SharedKey {
  /** What the key says of every two of its holders, as traits of a match. */
  readonly traits: number;
  /** By place. */
  readonly holders: readonly Member[];
}

/** A source while the circle it belongs to is being settled. */
export interface Member {
  readonly source: PersonSource;
  /** Where the source stands in the circle by quoted id, and where by plain id. */
  readonly place: number;
  rank: number;
  readonly shared: SharedKey[];
  /** The members that it is linked with or strongly matches. */
  readonly near: Member[];
  /** The sides it is on: `n` is the left of the nth cut, `-n` the right. */
  readonly sides: number[];
  /** The groups torn between two sides that it is in, as a text that tells them apart. */
  torn: string;
}

/** A link between two members of one circle. */
export interface Link {
  readonly assertion: ContactIdentityAssertion;
  readonly left: Member;
  readonly right: Member;
  /** Confirmed, or borne out by a strong match. */
  readonly stands: boolean;
}

export function circleMembers(sources: readonly PersonSource[]): Member[] {
  const members = [...sources]
    .sort((a, b) => compare(a.quotedId, b.quotedId))
    .map((source, place): Member => ({
      source,
      place,
      rank: 0,
      shared: [],
      near: [],
      sides: [],
      torn: '',
    }));
  [...members]
    .sort((a, b) => compare(a.source.id, b.source.id))
    .forEach((member, rank) => {
      member.rank = rank;
    });
  return members;
}
