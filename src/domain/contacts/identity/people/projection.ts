import type { ContactIdentityContext, ContactIdentityTier } from '../records/identityState';
import type { Evidence } from '../records/values';

/** Sources that are one person, named by one of their anchors. */
export interface ContactIdentityPerson {
  id: string;
  sourceIds: string[];
  anchorIds: string[];
}

/** Two sources that may be one person. */
export interface ContactIdentityCandidate {
  leftId: string;
  rightId: string;
  leftRevision: number;
  rightRevision: number;
  evidence: readonly Evidence[];
  tier: ContactIdentityTier;
}

/** The people of a state. Every list of ids is in order and names each id once. */
export interface ContactIdentityProjection extends ContactIdentityContext {
  people: ContactIdentityPerson[];
  /** The anchors that name nobody, with the person they belong to. */
  aliases: { anchorId: string; personId: string }[];
  /** The sources that the owner marked as themselves. */
  me: string[];
  /** The sources that may describe the owner, who hasn't said yet. */
  pendingSelf: string[];
  candidates: ContactIdentityCandidate[];
  /** The candidates that the owner should be asked about. */
  review: ContactIdentityCandidate[];
  /** Sources set apart because they match both sides of a separation. */
  ambiguousSourceIds: string[];
  /** Links that a separation keeps from joining. */
  suppressedAssertionIds: string[];
}
