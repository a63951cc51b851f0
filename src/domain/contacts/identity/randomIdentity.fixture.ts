/*
 * Builds random contact identity states, and changed versions of them, from a seeded source of
 * chance. Both state builders take the same `Chance` and advance its hidden counter with every
 * draw, so a result depends on the seed and on the exact order of the calls before it.
 * `randomState` makes the first state; `randomSuccessor` takes a state and returns one that is a
 * revision further, so it can be applied again and again. Adding, dropping or reordering a draw
 * changes what a known seed yields from there on.
 */
import { owner, source, stateOf } from './identityState.fixture';
import type { ContactIdentityAssertion, ContactIdentityState } from './records/identityState';

/** Chance that can be repeated: the same seed always gives the same picks. */
export function createChance(seed: number) {
  let state = seed;
  function next(): number {
    // `| 0` wraps the sum to 32 bits, so the counter never grows into numbers too large to be
    // exact.
    state = (state + 0x6d2b79f5) | 0;
    let mixed = Math.imul(state ^ (state >>> 15), 1 | state);
    mixed = (mixed + Math.imul(mixed ^ (mixed >>> 7), 61 | mixed)) ^ mixed;
    // `>>> 0` makes the value unsigned, so the result is at least 0 and always less than 1.
    // `below(3)` thus gives 0, 1 or 2: a draw of 0.7 becomes floor(2.1) = 2.
    return ((mixed ^ (mixed >>> 14)) >>> 0) / 2 ** 32;
  }
  const below = (limit: number) => Math.floor(next() * limit);
  const pick = <T>(items: readonly T[]): T => items[below(items.length)] as T;
  const happens = (probability: number) => next() < probability;
  // Each item draws its order once, before the sort. Drawing inside the comparator would give
  // contradictory answers, and a number of draws that depends on the sort.
  const shuffled = <T>(items: readonly T[]): T[] =>
    items
      .map((item) => ({ item, order: next() }))
      .sort((a, b) => a.order - b.order)
      .map(({ item }) => item);
  return { below, pick, happens, shuffled };
}

export type Chance = ReturnType<typeof createChance>;

/**
 * So few numbers and addresses that several sources of one state often share some.
 */
const phones = Array.from({ length: 9 }, (_, index) => `+1415555010${index}`);
const emails = ['a@example.com', 'b@example.com', 'b@Example.com', 'c@example.org'];

/** A source that shares numbers and addresses with others like it. Most have the same name. */
export function randomSource(chance: Chance, id: string) {
  const name = chance.happens(0.9) ? chance.pick(['Ann', 'ann ']) : chance.pick(['', 'Bob']);
  // Decided once for data and availability together, so that an absent source is given no contact
  // data.
  const isActive = chance.happens(0.9);
  return source(
    id,
    isActive
      ? {
          displayName: name,
          phones: chance.shuffled(phones).slice(0, 1 + chance.below(2)),
          emails: chance.happens(0.3) ? [chance.pick(emails)] : [],
        }
      : {},
    {
      createdAt: chance.below(3),
      revision: chance.below(3),
      availability: isActive ? 'active' : chance.pick(['unavailable', 'deleted']),
      ...(chance.happens(0.1) && { selfHint: true }),
    },
  );
}

/** A small state in which links, separations and decisions get in each other's way. */
export function randomState(chance: Chance): ContactIdentityState {
  // Ids whose order as JSON text isn't that of the plain ids.
  const ids = Array.from(
    { length: 3 + chance.below(7) },
    (_, index) => chance.pick(['s', 's"', 'S!', 's\\']) + index,
  );
  // Two groups without a common id, one of a single id and the other of one or two. Shuffled a, b,
  // c may give [a, c] and [b]. It needs two ids, and there are at least three.
  const sides = () => {
    const [first, second, ...others] = chance.shuffled(ids) as [string, string, ...string[]];
    const third = others.slice(0, chance.below(2));
    return chance.happens(0.5) ? [[first, ...third], [second]] : [[first], [second, ...third]];
  };
  // Links are made at 0 to 4, before the state's revision of 5. The linked ids head their own
  // groups, so no link joins a source to itself.
  const links = Array.from({ length: chance.below(4) }, (_, index): ContactIdentityAssertion => {
    const [beforeLeft = [], beforeRight = []] = sides();
    return {
      id: `link-${index}`,
      leftId: beforeLeft[0] ?? '',
      rightId: beforeRight[0] ?? '',
      origin: chance.pick(['automatic', 'confirmed', 'confirmed']),
      withdrawn: chance.happens(0.1),
      createdAt: chance.below(5),
      policyVersion: 1,
      leftRevision: 0,
      rightRevision: 0,
      evidence: [],
      beforeLeft,
      beforeRight,
    };
  });
  // Drawn independently of the links, so a separation may part the very sources that a link joins.
  const separations = Array.from({ length: chance.below(4) }, (_, index) => {
    const [left = [], right = []] = sides();
    return {
      id: `separation-${index}`,
      left,
      right,
      cleared: chance.happens(0.1),
      origin: 'not-same' as const,
      createdAt: chance.below(5),
    };
  });
  const state = stateOf(ids.map((id) => randomSource(chance, id)));
  return {
    ...state,
    ...owner,
    revision: 5,
    anchors: state.anchors.map((anchor) =>
      chance.happens(0.2) ? { ...anchor, preferredAt: chance.below(4) } : anchor,
    ),
    assertions: links,
    separations,
    selfDecisions: ids
      .filter(() => chance.happens(0.1))
      .map((sourceId) => ({
        sourceId,
        value: chance.pick(['me', 'not-me'] as const),
        revision: 1,
      })),
  };
}

/** A state after something happened: a contact changed, came or went, or the owner decided something. */
export function randomSuccessor(chance: Chance, state: ContactIdentityState): ContactIdentityState {
  const revision = state.revision + 1;
  const { id, anchorId, reference } = chance.pick(state.sources);
  // Keeps its id, anchor and reference, so the existing anchor still belongs to it. Its own
  // revision is drawn anew and may stay the same or fall.
  const renewed = { ...randomSource(chance, id), anchorId, reference };
  const added = randomSource(chance, `new-${chance.below(1_000_000)}`);
  // All the material is drawn up front, though only one of the changes below is picked. None of
  // them removes a source, and the lists that a change leaves out remain the same arrays.
  const [left = '', right = ''] = chance.shuffled(state.sources).map((source) => source.id);
  const separation = { id: `cut-${revision}`, left: [left], right: [right] };
  const decision = { sourceId: id, value: chance.pick(['me', 'not-me'] as const), revision };
  return {
    ...state,
    revision,
    ...chance.pick<Partial<ContactIdentityState>>([
      { sources: state.sources.map((source) => (source.id === id ? renewed : source)) },
      {
        sources: [...state.sources, added],
        anchors: [...state.anchors, ...stateOf([added]).anchors],
      },
      {
        separations: [
          ...state.separations.slice(1),
          { ...separation, cleared: false, origin: 'not-same', createdAt: revision },
        ],
      },
      { separations: state.separations.map((cut) => ({ ...cut, cleared: true })) },
      { assertions: state.assertions.slice(1) },
      {
        selfDecisions: [...state.selfDecisions.filter((made) => made.sourceId !== id), decision],
      },
      {
        anchors: state.anchors.map((anchor) =>
          anchor.id === anchorId ? { ...anchor, preferredAt: revision } : anchor,
        ),
      },
    ]),
  };
}
