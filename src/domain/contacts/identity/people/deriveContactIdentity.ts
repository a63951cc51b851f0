import type { ContactIdentityState } from '../records/identityState';
import { isPerson } from '../records/stateLookup';
import { affectedSources, changedSources } from './changedSources';
import { findCircles } from './circles';
import { type Findings, recallFindings, rememberFindings } from './findings';
import { type PersonSource, personSource } from './personSource';
import type { ContactIdentityProjection } from './projection';
import { renewProjection } from './renewProjection';
import { settleCircle } from './settleCircle';
import { updateLinks } from './updateLinks';

/**
 * Finds the people of a state and brings its links up to date. With `extend` it also links the
 * sources that strongly match. Only what changed since an earlier derivation is looked at anew, so
 * one changed contact among thousands costs next to nothing.
 */
export function deriveContactIdentity(
  state: ContactIdentityState,
  extend: boolean,
): { state: ContactIdentityState; projection: ContactIdentityProjection } {
  const earlier = recallFindings(state);
  const isKnown = earlier.given === state && !(extend && earlier.unlinked.length > 0);
  const findings = isKnown ? earlier : derive(state, extend, earlier);
  if (!isKnown) {
    rememberFindings(findings);
    // What came out derives to itself: its links are up to date and join the same people.
    rememberFindings({ ...findings, given: findings.state });
  }
  return { state: findings.state, projection: findings.projection };
}

function derive(state: ContactIdentityState, extend: boolean, earlier: Findings): Findings {
  const changed = changedSources(earlier.given, state);
  const persons = state.sources.map((source, place) => {
    if (!changed.has(source.id)) return earlier.persons[place];
    return isPerson(state, source) ? personSource(source) : undefined;
  });
  if (extend) for (const id of earlier.unlinked) changed.add(id);
  const links = state.assertions.filter((link) => !link.withdrawn);
  const affected = affectedSources(changed, persons, links, earlier);

  const present = new Map<string, PersonSource>();
  for (const person of persons) {
    if (person && affected.has(person.id)) present.set(person.id, person);
  }
  const separations = state.separations.filter((separation) => !separation.cleared);
  const { circles, alone } = findCircles(present, links, separations);
  const settled = circles.map((circle) =>
    settleCircle(circle, extend ? state.revision : undefined),
  );

  const renewal = { affected, present, alone, settled };
  const assertions = updateLinks(state, earlier, renewal);
  return {
    ...renewProjection(state, earlier, renewal),
    given: state,
    state: assertions === state.assertions ? state : { ...state, assertions },
    persons,
    circles: [
      ...earlier.circles.filter((circle) => !circle.some((id) => affected.has(id))),
      ...circles.map((circle) => circle.sources.map((source) => source.id)),
    ],
    unlinked: [
      ...earlier.unlinked.filter((id) => !affected.has(id)),
      ...settled.flatMap((circle) => circle.unlinked),
    ],
  };
}
