import type { ContactIdentityAssertion, ContactIdentityState } from '../records/identityState';
import type { PersonSource } from './personSource';
import type { ContactIdentityProjection } from './projection';
import type { CandidateRow, SettledCircle } from './settleCircle';

/** What a derivation found out about a state, so that the next one looks only at what changed. */
export interface Findings {
  readonly given: ContactIdentityState;
  /** The state with its links brought up to date. */
  readonly state: ContactIdentityState;
  readonly projection: ContactIdentityProjection;
  /** One for each source of the state, or none where a source is no person. */
  readonly persons: readonly (PersonSource | undefined)[];
  /** The source ids of each circle of two or more. */
  readonly circles: readonly (readonly string[])[];
  readonly rows: CandidateRow[];
  readonly suppressed: ContactIdentityAssertion[];
  /** The circles in which strong matches wait for their link, each by one of its sources. */
  readonly unlinked: string[];
}

/** What a derivation looked at anew. */
export interface Renewal {
  /** The ids of all sources on which anything may have changed. */
  readonly affected: ReadonlySet<string>;
  /** Those of them that describe somebody. */
  readonly present: ReadonlyMap<string, PersonSource>;
  /** Those that share nothing with any other. */
  readonly alone: readonly PersonSource[];
  readonly settled: readonly SettledCircle[];
}

const findingsOf = new WeakMap<object, Findings>();

/** The findings to go on from: those of the state itself, or of one that it shares a list with. */
export function recallFindings(state: ContactIdentityState): Findings {
  const known = [state, ...stateLists(state)]
    .map((part) => findingsOf.get(part))
    .find((found) => found?.given.ownerId === state.ownerId && found.given.scope === state.scope);
  return known ?? noFindings(state);
}

/** Findings last as long as the state or one of its lists, which its successors take over. */
export function rememberFindings(findings: Findings): void {
  for (const part of [findings.given, ...stateLists(findings.given)]) {
    findingsOf.set(part, findings);
  }
}

function stateLists(state: ContactIdentityState): object[] {
  const { sources, anchors, sourceAliases, assertions, separations, selfDecisions } = state;
  return [sources, anchors, sourceAliases, assertions, separations, selfDecisions];
}

function noFindings({ ownerId, scope }: ContactIdentityState): Findings {
  const state: ContactIdentityState = {
    ownerId,
    scope,
    revision: 0,
    sources: [],
    anchors: [],
    sourceAliases: [],
    assertions: [],
    separations: [],
    selfDecisions: [],
    receipts: [],
  };
  const projection: ContactIdentityProjection = {
    ownerId,
    scope,
    people: [],
    aliases: [],
    me: [],
    pendingSelf: [],
    candidates: [],
    review: [],
    ambiguousSourceIds: [],
    suppressedAssertionIds: [],
  };
  return {
    given: state,
    state,
    projection,
    persons: [],
    circles: [],
    rows: [],
    suppressed: [],
    unlinked: [],
  };
}
