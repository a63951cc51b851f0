import { required } from '../records/reject';
import type { ContactIdentityAnchor } from '../records/identityState';
import { compare } from '../records/idLists';
import type { ContactIdentityPerson } from './projection';

/** Makes a person of each group of sources, known by the anchors of these sources. */
export function namePeople(
  groups: readonly string[][],
  anchors: readonly ContactIdentityAnchor[],
): ContactIdentityPerson[] {
  const anchorOf = new Map(anchors.map((anchor) => [anchor.sourceId, anchor]));
  return groups.map((sourceIds) => {
    const own = sourceIds.map((id) => required(anchorOf.get(id))).sort(byPrecedence);
    const anchorIds = own.map((anchor) => anchor.id);
    return { id: required(anchorIds[0]), sourceIds, anchorIds: anchorIds.sort(compare) };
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
