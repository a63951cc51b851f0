import type { ContactIdentityAssertion, ContactIdentityState } from '../records/identityState';
import { compare } from '../records/idLists';
import { record, selfValue } from '../records/stateLookup';
import type { Findings, Renewal } from './findings';

/** The links of a state without those that no longer hold, followed by the new ones. */
export function updateLinks(
  state: ContactIdentityState,
  earlier: Findings,
  { affected, present, settled }: Renewal,
): ContactIdentityAssertion[] {
  const unfounded = new Set(settled.flatMap((circle) => circle.withdrawn));
  const isOver = (id: string) =>
    record(state, id).availability === 'deleted' || selfValue(state, id) === 'me';
  const holds = (link: ContactIdentityAssertion) => {
    if (present.has(link.leftId) && present.has(link.rightId)) return !unfounded.has(link);
    // A confirmed link outlasts the absence of a source, and acts again when that comes back.
    return link.origin === 'confirmed' && !isOver(link.leftId) && !isOver(link.rightId);
  };

  const updated = state.assertions.map((link, place) => {
    if (link.withdrawn) return link;
    if (!affected.has(link.leftId)) return earlier.state.assertions[place] ?? link;
    return holds(link) ? link : { ...link, withdrawn: true };
  });
  const added = settled.flatMap((circle) => circle.added).sort((a, b) => compare(a.id, b.id));
  const isSame =
    added.length === 0 && updated.every((link, place) => link === state.assertions[place]);
  return isSame ? state.assertions : [...updated, ...added];
}
