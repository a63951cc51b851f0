import { emptyState } from '../records/emptyState';
import type { ContactIdentityAssertion, ContactIdentityState } from '../records/identityState';
import type { ContactIdentityPerson, ContactIdentityProjection } from './projection';
import type { Scope } from './scope';
import type { CandidateRow, SettledCircle } from './settleCircle';
import type { Standing } from './standing';

/** What a derivation found out about a state, so that the next one looks only at what changed. */
export interface Findings {
  readonly given: ContactIdentityState;
  /** The state with its links brought up to date. */
  readonly state: ContactIdentityState;
  readonly projection: ContactIdentityProjection;
  /** Where each source stands in the state's list. */
  readonly places: () => ReadonlyMap<string, number>;
  /** What is known of each source, at the same places. */
  readonly standings: readonly Standing[];
  /**
   * One source for each number and address that any source has held. The map is handed on from state
   * to state and only ever added to, so whoever is found in it may no longer hold the key.
   */
  readonly holders: Map<string, Standing>;
  readonly rows: CandidateRow[];
  readonly suppressed: readonly ContactIdentityAssertion[];
  /** The circles in which strong matches wait for their link, each by one of its sources. */
  readonly unlinked: readonly string[];
}

/** What a derivation found of the sources that it looked at. */
export interface Renewal extends Scope {
  readonly people: readonly ContactIdentityPerson[];
  readonly settled: readonly SettledCircle[];
}

const findingsOf = new WeakMap<object, Findings>();

/** The findings to go on from: those of the state itself, or of one that it shares a list with. */
export function recallFindings(state: ContactIdentityState): Findings {
  const known = [state, ...stateLists(state)].map((part) => findingsOf.get(part));
  return known.find((found) => found && isSuccessor(state, found.given)) ?? noFindings(state);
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

/** Whether every source of an earlier state is still there, at its place. */
function isSuccessor(state: ContactIdentityState, earlier: ContactIdentityState): boolean {
  return (
    state.ownerId === earlier.ownerId &&
    state.scope === earlier.scope &&
    earlier.sources.every((source, place) => {
      const now = state.sources[place];
      return source === now || source.id === now?.id;
    })
  );
}

function noFindings({ ownerId, scope }: ContactIdentityState): Findings {
  const state = emptyState({ ownerId, scope });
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
    places: () => new Map(),
    standings: [],
    holders: new Map(),
    rows: [],
    suppressed: [],
    unlinked: [],
  };
}
