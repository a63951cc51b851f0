/*
 * Derives the people of a state and its renewed links by plain steps over sets of ids. Candidate
 * pairs come first, since they decide which automatic links fall. Links still active then widen
 * the cuts, and links and strong matches together show which groups are torn between two sides.
 * Only after that are people joined, first by existing links and then, if asked to extend, by new
 * ones. Names, aliases and questions are read off the finished groups, so they have to come last.
 */
import { isInternationalNumber, resolveContactNumber } from '../../numberResolution';
import { contactEmailKey } from '../contactEmailKey';
import type { ContactIdentityCandidate, ContactIdentityProjection } from './projection';
import type {
  ContactIdentityAssertion,
  ContactIdentitySeparation,
  ContactIdentitySourceRecord,
  ContactIdentityState,
} from '../records/identityState';
import { compare, pairKey, sorted } from '../records/idLists';
import { isPerson, record, selfValue } from '../records/stateLookup';

/**
 * The rules of the derivation one after another, over all sources at once and in the order in which
 * they are meant. Slow, and the measure for the quick one.
 */
export function plainDerivation(
  state: ContactIdentityState,
  extend: boolean,
): { state: ContactIdentityState; projection: ContactIdentityProjection } {
  const persons = state.sources.filter((source) => isPerson(state, source));
  const personIds = new Set(persons.map((source) => source.id));
  const candidates = candidatePairs(persons);
  const strong = candidates.filter((candidate) => candidate.tier === 'strong');
  const strongKeys = new Set(strong.map((match) => pairKey(match.leftId, match.rightId)));

  const isOver = (id: string) =>
    selfValue(state, id) === 'me' || record(state, id).availability === 'deleted';
  // A link falls when either end is the owner or deleted. An automatic link also needs its pair to
  // be a strong match still, while a confirmed one stands without any match. Fallen links stay in
  // the list as withdrawn.
  const assertions = state.assertions.map((link) => {
    const falls =
      isOver(link.leftId) ||
      isOver(link.rightId) ||
      (link.origin === 'automatic' && !strongKeys.has(pairKey(link.leftId, link.rightId)));
    return falls ? { ...link, withdrawn: true } : link;
  });
  const active = assertions.filter(
    (link) => !link.withdrawn && personIds.has(link.leftId) && personIds.has(link.rightId),
  );
  // Strong matches count as edges even when no links are to be added, so the torn groups don't
  // depend on extend.
  const edges = [...active, ...strong];
  const cuts = state.separations
    .filter((separation) => !separation.cleared)
    .map((separation) => resolvedCut(separation, active, personIds));
  const torn = cuts.flatMap((cut) => isolatedForCut(cut, edges, personIds));

  const isCut = (ids: ReadonlySet<string>) =>
    cuts.some((cut) => cut.left.some((id) => ids.has(id)) && cut.right.some((id) => ids.has(id)));
  // Two groups may join if their union doesn't touch both sides of a cut and doesn't mix a torn
  // group with outsiders. With {x, y} torn, x may join y, but neither may join a.
  const canJoin = (left: ReadonlySet<string>, right: ReadonlySet<string>) => {
    const union = new Set([...left, ...right]);
    return (
      !isCut(union) &&
      !torn.some(
        (group) =>
          [...group].some((id) => union.has(id)) && [...union].some((id) => !group.has(id)),
      )
    );
  };

  const people = components(personIds);
  const suppressed: string[] = [];
  const rank = (link: ContactIdentityAssertion) => (link.origin === 'confirmed' ? 0 : 1);
  // Order matters, as each join can rule out a later one: confirmed links go before automatic
  // ones, then older before newer, and the id settles ties.
  const inOrder = [...active].sort(
    (a, b) => rank(a) - rank(b) || a.createdAt - b.createdAt || compare(a.id, b.id),
  );
  for (const { id, leftId, rightId } of inOrder) {
    const left = people.of(leftId);
    const right = people.of(rightId);
    // Members of a group share one Set object, so comparing identity is enough. A link within one
    // person is neither joined again nor listed as suppressed.
    if (left === right) continue;
    if (canJoin(left, right)) people.join(leftId, rightId);
    else suppressed.push(id);
  }

  const added: ContactIdentityAssertion[] = [];
  for (const { leftId, rightId, leftRevision, rightRevision, evidence } of extend ? strong : []) {
    const left = people.of(leftId);
    const right = people.of(rightId);
    if (left === right || !canJoin(left, right)) continue;
    added.push({
      id: `automatic:${state.revision}:${pairKey(leftId, rightId)}`,
      leftId,
      rightId,
      origin: 'automatic',
      withdrawn: false,
      createdAt: state.revision,
      policyVersion: 1,
      leftRevision,
      rightRevision,
      evidence: [...evidence],
      beforeLeft: sorted(left),
      beforeRight: sorted(right),
    });
    // Joining at once lets the next match see the larger person, so a chain of matches gets no
    // link that closes a circle.
    people.join(leftId, rightId);
  }

  const named = people
    .all()
    .map((ids) => namePerson(state, sorted(ids)))
    .sort((a, b) => compare(a.id, b.id));
  const tornIds = new Set(torn.flatMap((group) => [...group]));
  const present = state.sources.filter((source) => source.availability === 'active');
  return {
    state: { ...state, assertions: [...assertions, ...added] },
    projection: {
      ownerId: state.ownerId,
      scope: state.scope,
      people: named,
      aliases: named.flatMap((person) =>
        person.anchorIds
          .filter((anchorId) => anchorId !== person.id)
          .map((anchorId) => ({ anchorId, personId: person.id })),
      ),
      me: sorted(
        present.filter(({ id }) => selfValue(state, id) === 'me').map((source) => source.id),
      ),
      pendingSelf: sorted(
        present
          .filter((source) => source.selfHint && !selfValue(state, source.id))
          .map((source) => source.id),
      ),
      candidates,
      review: candidates
        .filter(({ tier, leftId, rightId }) => {
          // A strong match raises a question only if one of its ends is torn; a weak one can do so
          // in any case.
          if (tier !== 'weak' && !tornIds.has(leftId) && !tornIds.has(rightId)) return false;
          const left = people.of(leftId);
          const right = people.of(rightId);
          return left !== right && !isCut(new Set([...left, ...right]));
        })
        .map((candidate) => ({ ...candidate, tier: 'weak' })),
      ambiguousSourceIds: sorted(tornIds),
      suppressedAssertionIds: sorted(suppressed),
    },
  };
}

function candidatePairs(
  persons: readonly ContactIdentitySourceRecord[],
): ContactIdentityCandidate[] {
  const buckets = new Map<string, ContactIdentitySourceRecord[]>();
  for (const source of persons) {
    const phones = source.data.phones
      .filter(isInternationalNumber)
      .map((phone) => resolveContactNumber(phone));
    const emails = source.data.emails.map(contactEmailKey);
    for (const [kind, keys] of [['vizez', phones] as const, ['email', emails] as const]) {
      // The set keeps a source that lists a number twice from being paired with itself.
      for (const key of new Set(keys)) {
        if (key === undefined) continue;
        const bucket = JSON.stringify([kind, key]);
        buckets.set(bucket, [...(buckets.get(bucket) ?? []), source]);
      }
    }
  }

  const pairs = new Map<
    string,
    {
      ends: ContactIdentitySourceRecord[];
      evidence: Set<'vizez' | 'email' | 'name'>;
      conflict: boolean;
    }
  >();
  for (const [bucket, sources] of buckets) {
    const isPhone = bucket.startsWith('["vizez"');
    // Names are compared across the whole bucket. If Ann, Ann and Bob hold one number, even the
    // pair of the two Anns is in conflict and stays weak.
    const names = new Set(sources.map(nameKey).filter((name) => name !== ''));
    sources.forEach((first, index) => {
      for (const second of sources.slice(index + 1)) {
        const key = pairKey(first.id, second.id);
        // A pair met in several buckets goes on with the same entry, so a shared number and a
        // shared address add up to a strong match.
        const pair = pairs.get(key) ?? {
          ends: [first, second].sort((a, b) => compare(a.id, b.id)),
          evidence: new Set(),
          conflict: false,
        };
        pairs.set(key, pair);
        pair.evidence.add(isPhone ? 'vizez' : 'email');
        if (!isPhone) continue;
        // One disputed number marks the pair for good, even if it also shares an undisputed one.
        if (names.size > 1) pair.conflict = true;
        if (nameKey(first) !== '' && nameKey(first) === nameKey(second)) pair.evidence.add('name');
      }
    });
  }

  return [...pairs]
    .sort(([a], [b]) => compare(a, b))
    .map(([, { ends, evidence, conflict }]) => {
      const [left, right] = ends as [ContactIdentitySourceRecord, ContactIdentitySourceRecord];
      const isStrong =
        evidence.has('vizez') && !conflict && (evidence.has('name') || evidence.has('email'));
      return {
        leftId: left.id,
        rightId: right.id,
        leftRevision: left.revision,
        rightRevision: right.revision,
        evidence: [...evidence].sort(compare),
        tier: isStrong ? 'strong' : 'weak',
      };
    });
}

/**
 * "  Ann   LEE " and "ann lee" both come to "ann lee".
 */
function nameKey(source: ContactIdentitySourceRecord): string {
  return source.data.displayName.normalize('NFKC').trim().replace(/\s+/g, ' ').toLowerCase();
}

interface Edge {
  leftId: string;
  rightId: string;
}

interface Cut {
  left: string[];
  right: string[];
}

function resolvedCut(
  separation: ContactIdentitySeparation,
  active: readonly ContactIdentityAssertion[],
  personIds: ReadonlySet<string>,
): Cut {
  // Confirmed links newer than the separation carry further sources onto a side. If a and b were
  // separated at 5 and a was linked with c at 7, the left side becomes a and c. A link created at
  // 5 itself widens nothing.
  const groups = components(personIds);
  for (const link of active) {
    if (link.origin === 'confirmed' && link.createdAt > separation.createdAt) {
      groups.join(link.leftId, link.rightId);
    }
  }
  // A group that holds sources of both sides widens neither, or the sides would overlap.
  const widened = (side: readonly string[], other: readonly string[]) =>
    sorted([
      ...side,
      ...groups
        .all()
        .filter((ids) => side.some((id) => ids.has(id)) && !other.some((id) => ids.has(id)))
        .flatMap((ids) => [...ids]),
    ]);
  return {
    left: widened(separation.left, separation.right),
    right: widened(separation.right, separation.left),
  };
}

function isolatedForCut(
  cut: Cut,
  edges: readonly Edge[],
  personIds: ReadonlySet<string>,
): ReadonlySet<string>[] {
  // Both sides are taken out before grouping, so that sources aren't connected merely through a
  // source of the cut. For a cut between a and b with edges a-x, x-y and y-b, the group {x, y}
  // remains and reaches both sides, so it is torn.
  const outside = new Set(
    [...personIds].filter((id) => !cut.left.includes(id) && !cut.right.includes(id)),
  );
  const groups = components(outside);
  for (const { leftId, rightId } of edges) {
    if (outside.has(leftId) && outside.has(rightId)) groups.join(leftId, rightId);
  }
  const reaches = (ids: ReadonlySet<string>, side: readonly string[]) =>
    edges.some(
      ({ leftId, rightId }) =>
        (ids.has(leftId) && side.includes(rightId)) || (ids.has(rightId) && side.includes(leftId)),
    );
  return groups.all().filter((ids) => reaches(ids, cut.left) && reaches(ids, cut.right));
}

/**
 * Each join builds a new set and puts it under every member, so sets handed out earlier keep their
 * content. Ids must be among those given at the start, as any other has no set to look up.
 */
function components(ids: Iterable<string>) {
  const groups = new Map([...ids].map((id) => [id, new Set([id])]));
  const of = (id: string) => groups.get(id) as Set<string>;
  return {
    of,
    all: () => [...new Set(groups.values())],
    join(left: string, right: string) {
      const union = new Set([...of(left), ...of(right)]);
      for (const id of union) groups.set(id, union);
    },
  };
}

/**
 * The latest preferredAt wins, and an anchor without one counts as -1. With values 3, 9 and none,
 * the anchor with 9 names the person; equal ones go by age, then by id.
 */
function namePerson(state: ContactIdentityState, sourceIds: string[]) {
  const anchors = state.anchors
    .filter((anchor) => sourceIds.includes(anchor.sourceId))
    .sort(
      (a, b) =>
        (b.preferredAt ?? -1) - (a.preferredAt ?? -1) ||
        a.createdAt - b.createdAt ||
        compare(a.id, b.id),
    );
  return { id: anchors[0]?.id ?? '', sourceIds, anchorIds: sorted(anchors.map((a) => a.id)) };
}
