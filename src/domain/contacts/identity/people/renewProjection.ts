import type { ContactIdentityState } from '../records/identityState';
import { compare, sorted } from '../records/idLists';
import { record, selfValue } from '../records/stateLookup';
import type { Findings, Renewal } from './findings';
import { namePeople } from './namePeople';

/** The earlier projection, with what it says of the affected sources replaced by what was found now. */
export function renewProjection(
  state: ContactIdentityState,
  earlier: Findings,
  { affected, alone, settled }: Renewal,
): Pick<Findings, 'projection' | 'rows' | 'suppressed'> {
  const before = earlier.projection;
  const isAffected = (id: string) => affected.has(id);

  const groups = alone.map((source) => [source.id]);
  for (const circle of settled) groups.push(...circle.people);
  const anchors = state.anchors.filter((anchor) => isAffected(anchor.sourceId));
  const people = renewList(
    before.people,
    (person) => person.sourceIds.some(isAffected),
    namePeople(groups, anchors),
    (person) => person.id,
  );
  const rows = renewList(
    earlier.rows,
    (row) => isAffected(row.leftId),
    settled.flatMap((circle) => circle.rows),
    (row) => row.quotedId,
  );
  const suppressed = renewList(
    earlier.suppressed,
    (link) => isAffected(link.leftId),
    settled.flatMap((circle) => circle.suppressed),
    (link) => link.id,
  );
  const ambiguousSourceIds = renewList(
    before.ambiguousSourceIds,
    isAffected,
    settled.flatMap((circle) => circle.ambiguous),
    (id) => id,
  );

  return {
    rows,
    suppressed,
    projection: {
      ownerId: state.ownerId,
      scope: state.scope,
      people,
      aliases: people
        .filter((person) => person.anchorIds.length > 1)
        .flatMap(({ id, anchorIds }) =>
          anchorIds
            .filter((anchorId) => anchorId !== id)
            .map((anchorId) => ({ anchorId, personId: id })),
        ),
      ...ownSources(state),
      candidates:
        rows === earlier.rows ? before.candidates : joined(rows.map((row) => row.candidates)),
      review: rows === earlier.rows ? before.review : joined(rows.map((row) => row.review)),
      ambiguousSourceIds,
      suppressedAssertionIds: suppressed.map((link) => link.id),
    },
  };
}

/** The sources that are the owner's own, and those that may be. */
function ownSources(state: ContactIdentityState): { me: string[]; pendingSelf: string[] } {
  const isActive = (id: string) => record(state, id).availability === 'active';
  const marked = state.selfDecisions.filter((decision) => decision.value === 'me');
  const hinted = state.sources.filter((source) => source.selfHint).map((source) => source.id);
  return {
    me: sorted(marked.map((decision) => decision.sourceId).filter(isActive)),
    pendingSelf: sorted(hinted.filter((id) => isActive(id) && selfValue(state, id) === undefined)),
  };
}

/**
 * An ordered list with the fresh items in the place of the outdated ones. It stays the same object
 * when there are neither.
 */
function renewList<T>(
  list: T[],
  isOutdated: (item: T) => boolean,
  fresh: readonly T[],
  orderOf: (item: T) => string,
): T[] {
  const kept = list.filter((item) => !isOutdated(item));
  if (kept.length === list.length && fresh.length === 0) return list;
  return [...kept, ...fresh].sort((a, b) => compare(orderOf(a), orderOf(b)));
}

/** As `flat`, which takes many times as long over the pairs of an office number. */
function joined<T>(lists: readonly (readonly T[])[]): T[] {
  const items: T[] = [];
  for (const list of lists) for (const item of list) items.push(item);
  return items;
}
