import type { ContactIdentityAnchor, ContactIdentityState } from '../records/identityState';
import { compare } from '../records/idLists';
import { required } from '../records/reject';
import type { ContactIdentityPerson } from './projection';
import type { Standing } from './standing';

/** Makes a person of a source that shares nothing with any other. */
export function nameLoner(source: Standing): ContactIdentityPerson {
  const { id, anchorId } = source;
  source.personId = anchorId;
  return { id: anchorId, sourceIds: [id], anchorIds: [anchorId] };
}

/** Makes a person of each group of sources, named by the first of their anchors. */
export function namePeople(
  groups: readonly (readonly Standing[])[],
  state: ContactIdentityState,
): ContactIdentityPerson[] {
  const anchorOf = anchorFinder(state);
  return groups.map((sources) => {
    const anchors = sources.map(anchorOf).sort(byPrecedence);
    const id = required(anchors[0]).id;
    for (const source of sources) source.personId = id;
    return {
      id,
      sourceIds: sources.map((source) => source.id).sort(compare),
      anchorIds: anchors.map((anchor) => anchor.id).sort(compare),
    };
  });
}

/** The anchor preferred last comes first, then the oldest. */
function byPrecedence(a: ContactIdentityAnchor, b: ContactIdentityAnchor): number {
  return (
    (b.preferredAt ?? -1) - (a.preferredAt ?? -1) ||
    a.createdAt - b.createdAt ||
    compare(a.id, b.id)
  );
}

function anchorFinder({ anchors }: ContactIdentityState) {
  let bySource: Map<string, ContactIdentityAnchor> | undefined;
  return ({ id, place }: Standing): ContactIdentityAnchor => {
    // Nearly always an anchor stands where its source does.
    const near = anchors[place];
    if (near?.sourceId === id) return near;
    bySource ??= new Map(anchors.map((anchor) => [anchor.sourceId, anchor]));
    return required(bySource.get(id));
  };
}
