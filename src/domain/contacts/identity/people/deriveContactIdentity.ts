import type { ContactIdentityState } from '../records/identityState';
import { findCircles } from './circles';
import { type Findings, recallFindings, rememberFindings } from './findings';
import { nameLoner, namePeople } from './namePeople';
import type { ContactIdentityProjection } from './projection';
import { renewProjection } from './renewProjection';
import { findScope } from './scope';
import { settleCircle } from './settleCircle';
import { updateLinks } from './updateLinks';

/**
 * Finds the people of a state and brings its links up to date. With `extend` it also links the
 * sources that strongly match.
 *
 * Sources that share anything hang together in a circle, and each circle is settled by itself: who
 * matches whom, which links and separations hold, who is one person. Only circles in which something
 * changed since an earlier derivation are settled anew, so one changed contact among thousands costs
 * next to nothing. The rules themselves, without any of this, are in `plainDerivation.fixture.ts`.
 */
export function deriveContactIdentity(
  state: ContactIdentityState,
  extend: boolean,
): { state: ContactIdentityState; projection: ContactIdentityProjection } {
  const earlier = recallFindings(state);
  const isKnown = earlier.given === state && !(extend && earlier.unlinked.length > 0);
  const findings = isKnown ? earlier : derive(state, extend, earlier);
  if (!isKnown) {
    // With new links, the people are no longer those of the state that was given.
    if (!extend) rememberFindings(findings);
    // What came out derives to itself: its links are up to date and join the same people.
    rememberFindings({ ...findings, given: findings.state });
  }
  return { state: findings.state, projection: findings.projection };
}

function derive(state: ContactIdentityState, extend: boolean, earlier: Findings): Findings {
  const places = sourcePlaces(state, earlier);
  const scope = findScope(state, places, earlier, extend);
  const persons = scope.standings.filter((standing) => standing.role === 'person');
  const { circles, alone, holders } = findCircles(persons, state);
  const settled = circles.map((circle) =>
    settleCircle(circle, extend ? state.revision : undefined),
  );
  const groups = settled.flatMap((circle) => circle.people);
  const people = [...alone.map(nameLoner), ...namePeople(groups, state)];

  const renewal = { ...scope, people, settled };
  const assertions = updateLinks(state, earlier, renewal);
  const standings = [...earlier.standings];
  for (const standing of scope.standings) standings[standing.place] = standing;
  return {
    ...renewProjection(earlier, renewal),
    given: state,
    state: assertions === state.assertions ? state : { ...state, assertions },
    places,
    standings,
    holders: handOn(earlier.holders, holders),
    unlinked: [
      ...earlier.unlinked.filter((id) => !scope.isAffected(id)),
      ...settled.flatMap((circle) => circle.unlinked),
    ],
  };
}

/** Made when it is first needed. A successor keeps its sources in place, with new ones at the end. */
function sourcePlaces({ sources }: ContactIdentityState, earlier: Findings): Findings['places'] {
  if (earlier.standings.length === sources.length) return earlier.places;
  let places: ReadonlyMap<string, number> | undefined;
  return () => (places ??= new Map(sources.map((source, place) => [source.id, place])));
}

function handOn<T>(known: Map<string, T>, found: Map<string, T>): Map<string, T> {
  if (known.size === 0) return found;
  for (const [key, holder] of found) known.set(key, holder);
  return known;
}
