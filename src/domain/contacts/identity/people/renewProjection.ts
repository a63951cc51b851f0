/*
 * Patches an earlier projection instead of building it anew. The earlier standings of the
 * looked-at sources tell which entries are stale, and the renewal supplies those that take their
 * place. Lists kept in key order go through renewList, while suppressed links are filtered and
 * their ids sorted again.
 */
import { sorted } from '../records/idLists';
import { required } from '../records/reject';
import type { Findings, Renewal } from './findings';
import type {
  ContactIdentityCandidate,
  ContactIdentityPerson,
  ContactIdentityProjection,
} from './projection';
import { renewList } from './renewList';
import type { Standing } from './standing';

/** The earlier projection, with all that it says of the affected sources replaced. */
export function renewProjection(
  earlier: Findings,
  { standings, isAffected, people, settled }: Renewal,
): Pick<Findings, 'projection' | 'rows' | 'suppressed'> {
  const before = earlier.projection;
  // Places at or past the earlier length belong to new sources, which have no old entries. The
  // earlier standing is used because it still knows the former person and circle.
  const known = standings
    .filter((standing) => standing.place < earlier.standings.length)
    .map((standing) => required(earlier.standings[standing.place]));
  const knownIds = known.map((standing) => standing.id);
  const knownPeople = known.flatMap((standing) => standing.personId ?? []);
  const renewIds = (list: string[], fresh: string[]) =>
    renewList(list, (id) => id, knownIds, fresh);
  const idsOf = (role: Standing['role']) =>
    standings.filter((standing) => standing.role === role).map((standing) => standing.id);

  const rows = renewList(
    earlier.rows,
    (row) => row.quotedId,
    known.filter((standing) => standing.circle).map((standing) => JSON.stringify(standing.id)),
    settled.flatMap((circle) => circle.rows),
  );
  // Only the left end is asked about, which relies on both ends of a link being affected together.
  const suppressed = [
    ...earlier.suppressed.filter((link) => !isAffected(link.leftId)),
    ...settled.flatMap((circle) => circle.suppressed),
  ];
  // If no row is stale or fresh, renewList returns the very same array, and the identity check
  // below then keeps the candidate and review lists without joining them again.
  return {
    rows,
    suppressed,
    projection: {
      ownerId: before.ownerId,
      scope: before.scope,
      people: renewList(before.people, (person) => person.id, knownPeople, people),
      aliases: renewList(
        before.aliases,
        (alias) => alias.personId,
        knownPeople,
        people.filter((person) => person.anchorIds.length > 1).flatMap(anchorAliases),
      ),
      me: renewIds(before.me, idsOf('me')),
      pendingSelf: renewIds(before.pendingSelf, idsOf('pending')),
      ...(rows === earlier.rows
        ? { candidates: before.candidates, review: before.review }
        : {
            candidates: joinLists(rows.map((row) => row.candidates)),
            review: joinLists(rows.map((row) => row.review)),
          }),
      ambiguousSourceIds: renewIds(
        before.ambiguousSourceIds,
        settled.flatMap((circle) => circle.ambiguous),
      ),
      suppressedAssertionIds: sorted(suppressed.map((link) => link.id)),
    },
  };
}

/**
 * Person a1 with anchors a1, a2 and a3 gives two aliases, a2 and a3, both leading to a1.
 */
function anchorAliases({ id, anchorIds }: ContactIdentityPerson) {
  return anchorIds
    .filter((anchorId) => anchorId !== id)
    .map((anchorId): ContactIdentityProjection['aliases'][number] => ({ anchorId, personId: id }));
}

/** As `flat`, which takes many times as long over the pairs of an office number. */
function joinLists(lists: readonly (readonly ContactIdentityCandidate[])[]) {
  const joined: ContactIdentityCandidate[] = [];
  joined.length = lists.reduce((length, list) => length + list.length, 0);
  let place = 0;
  for (const list of lists) for (const item of list) joined[place++] = item;
  return joined;
}
