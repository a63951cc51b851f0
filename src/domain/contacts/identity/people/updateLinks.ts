import type { ContactIdentityAssertion, ContactIdentityState } from '../records/identityState';
import { compare } from '../records/idLists';
import { record, selfValue } from '../records/stateLookup';
import type { Findings, Renewal } from './findings';

/** The links of a state without those that no longer hold, followed by the new ones. */
export function updateLinks(
  state: ContactIdentityState,
  earlier: Findings,
  { isAffected, settled }: Renewal,
): ContactIdentityAssertion[] {
  const active = new Set(settled.flatMap((circle) => circle.active));
  const updated = state.assertions.map((link, place) => {
    if (link.withdrawn || active.has(link)) return link;
    if (!isAffected(link.leftId)) return earlier.state.assertions[place] ?? link;
    return isDormant(state, link) ? link : { ...link, withdrawn: true };
  });
  const added = settled.flatMap((circle) => circle.added).sort((a, b) => compare(a.id, b.id));
  const isSame =
    added.length === 0 && updated.every((link, place) => link === state.assertions[place]);
  return isSame ? state.assertions : [...updated, ...added];
}

/** A confirmed link outlasts the absence of a source, and acts again when the source is back. */
function isDormant(state: ContactIdentityState, link: ContactIdentityAssertion): boolean {
  if (link.origin !== 'confirmed') return false;
  return [link.leftId, link.rightId]
    .map((id) => record(state, id))
    .every((source) => source.availability !== 'deleted' && selfValue(state, source.id) !== 'me');
}
