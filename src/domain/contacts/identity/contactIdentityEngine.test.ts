/*
 * Puts the engine as a whole to the test: which receipts it stores, which revisions and states it
 * refuses, and whether the people it derives depend on anything but the facts. The early tests use
 * small states made by hand. Two later ones play out random histories and compare the outcome with
 * another way to the same result, either all contacts taken in at once or the plain rules of the
 * fixture.
 */
import {
  applyContactIdentityCommand,
  createContactIdentity,
  projectContactIdentity,
} from './contactIdentityEngine';
import { apply, owner, peopleOf, refusal, source, stateOf } from './identityState.fixture';
import { plainDerivation } from './people/plainDerivation.fixture';
import { createChance, randomSource } from './randomIdentity.fixture';
import type { ContactIdentityCommand } from './records/identityCommand';
import type { ContactIdentityFailureReason } from './records/identityFailure';
import type { ContactIdentityState } from './records/identityState';
import type { IdentityChange } from './repository/identityCommands';

const recompute: IdentityChange = { _tag: 'Recompute' };

describe('receipts', () => {
  test('keep the command as a text of fixed form', () => {
    const first = apply(createContactIdentity(owner), recompute, { commandId: 'c1' });
    const { state } = apply(
      first.state,
      { _tag: 'Ingest', records: [source('s1', {}, { revision: 0 })] },
      { commandId: 'c2' },
    );
    expect(state.revision).toBe(2);
    // Of a contact taken in, the intent keeps id, reference, revision and availability. The
    // reference is a JSON text itself, hence the escaped quotes inside the outer one.
    expect(state.receipts).toEqual([
      {
        commandId: 'c1',
        kind: 'Recompute',
        revision: 1,
        intent: '{"commandId":"c1","expectedRevision":0,"_tag":"Recompute"}',
        items: [],
      },
      {
        commandId: 'c2',
        kind: 'Ingest',
        revision: 2,
        intent:
          '{"commandId":"c2","expectedRevision":1,"_tag":"Ingest","records":[{"id":"s1",' +
          '"reference":"[\\"Manual\\",\\"s1\\"]","revision":0,"availability":"active"}]}',
        items: [],
      },
    ]);
  });

  test('are the same however the sender ordered the fields', () => {
    // The fields are written in reverse on purpose. The engine makes its text from the decoded
    // command, so the stored order is that of the record and not the sender's.
    const { state } = apply(stateOf([source('a'), source('b')]), {
      right: ['b'],
      left: ['a'],
      _tag: 'Separate',
    });
    expect(state.receipts[0]?.intent).toBe(
      '{"commandId":"command-1","expectedRevision":0,"_tag":"Separate","left":["a"],"right":["b"]}',
    );
  });

  test('tell a command that comes again, whatever happened since', () => {
    const sent = { commandId: 'c1', expectedRevision: 0 };
    const once = apply(stateOf([]), { _tag: 'Ingest', records: [source('a')] }, sent);
    // This moves the state to revision 2, while the command sent again still expects 0. It is not
    // refused for that, because receipts are searched before revisions are compared.
    const { state } = apply(once.state, recompute);
    // The name is no part of the intent, so this counts as the same command, and the new name is
    // not taken in.
    const renamed = source('a', { displayName: 'Ann' });
    const again = apply(state, { _tag: 'Ingest', records: [renamed] }, sent);
    expect(again).toMatchObject({ status: 'AlreadyApplied', items: [] });
    // The very same object comes back, not an equal copy.
    expect(again.state).toBe(state);
    // The id c1 belongs to an Ingest, so a Recompute under it is a conflict. Below, the kind
    // agrees, but the expected revision is part of the intent and differs.
    expect(() => apply(state, recompute, sent)).toThrow(refusal('CommandIdConflict'));
    expect(() =>
      apply(state, { _tag: 'Ingest', records: [source('a')] }, { ...sent, expectedRevision: 1 }),
    ).toThrow(refusal('CommandIdConflict'));
  });
});

test('only reviews and undos may come from an older revision', () => {
  // The state is now at revision 1, so 0 is older and 2 lies ahead of it.
  const { state } = apply(stateOf([source('a'), source('b')]), recompute);
  const separate: IdentityChange = { _tag: 'Separate', left: ['a'], right: ['b'] };
  const review: IdentityChange = { _tag: 'Review', items: [] };
  const undo: IdentityChange = { _tag: 'Undo', assertionIds: ['none'] };
  const expecting = (expectedRevision: number) => ({ expectedRevision });

  expect(() => apply(state, separate, expecting(0))).toThrow(refusal('RevisionConflict'));
  expect(apply(state, review, expecting(0)).status).toBe('Applied');
  // NotFound shows that the undo got past the revision check and failed only at its unknown link.
  expect(() => apply(state, undo, expecting(0))).toThrow(refusal('NotFound'));
  // A revision that the state hasn't reached is refused even for a review.
  expect(() => apply(state, review, expecting(2))).toThrow(refusal('RevisionConflict'));
});

describe('a state that does not hold together', () => {
  const a = source('a');
  const b = source('b');
  const sound = stateOf([a, b]);
  // Being cleared exempts a separation from nothing: its sides must still be known and apart.
  const separation = {
    id: 's',
    left: ['a'],
    right: ['b'],
    cleared: true,
    origin: 'undo' as const,
    createdAt: 1,
  };

  // The reason tells how far a state got. Fields that don't fit the record fail before validate
  // with InvalidInput, then come owner and scope, and what contradicts itself inside is
  // InvalidState. Each case changes just the fields it names in an otherwise sound state.
  test.each<[string, Partial<ContactIdentityState>, ContactIdentityFailureReason]>([
    ['of another owner', { ownerId: 'other' }, 'WrongOwner'],
    ['with a source of another owner', { sources: [a, { ...b, ownerId: 'other' }] }, 'WrongOwner'],
    ['of another scope', { scope: 'cloud' }, 'WrongScope'],
    ['with one source twice', { sources: [a, a] }, 'InvalidState'],
    [
      'with one reference twice',
      { sources: [a, { ...b, reference: a.reference }] },
      'InvalidState',
    ],
    [
      'with data on a source that is gone',
      { sources: [a, source('b', { phones: ['1'] }, { availability: 'deleted' })] },
      'InvalidState',
    ],
    [
      'with two anchors for a source',
      { anchors: [...sound.anchors, { id: 'c', sourceId: 'a', createdAt: 1 }] },
      'InvalidState',
    ],
    ['with an anchor missing', { anchors: sound.anchors.slice(1) }, 'InvalidState'],
    [
      'with a source for an alias',
      { sourceAliases: [{ aliasId: 'a', sourceId: 'b' }] },
      'InvalidState',
    ],
    [
      'with a source on both sides',
      { separations: [{ ...separation, right: ['a'] }] },
      'InvalidState',
    ],
    ['with an unknown source', { separations: [{ ...separation, left: ['x'] }] }, 'InvalidState'],
    ['with a count below zero', { revision: -1 }, 'InvalidInput'],
    ['with an unknown field', { sources: [a, { ...b, colour: 'red' }] } as object, 'InvalidInput'],
  ])('%s is refused', (_, fields, reason) => {
    // Spreading makes a new object, so validate can't take it for a state that it has already
    // passed.
    const state = { ...sound, ...fields };
    expect(() => projectContactIdentity(owner, state)).toThrow(refusal(reason));
    expect(() => apply(state, recompute)).toThrow(refusal(reason));
  });

  test('neither commands nor contexts may hold more than they should', () => {
    // An extra field is refused, not dropped, even if it is an empty list. The cast is needed
    // because the types forbid it too.
    expect(() => apply(sound, { ...recompute, records: [] } as IdentityChange)).toThrow(
      refusal('InvalidInput'),
    );
    expect(() => createContactIdentity({ ...owner, lines: [] } as typeof owner)).toThrow(
      refusal('InvalidInput'),
    );
  });

  test('a cloud state holds cloud sources only', () => {
    const cloud = { ownerId: 'owner', scope: 'cloud' } as const;
    const command: ContactIdentityCommand = {
      commandId: 'c',
      expectedRevision: 0,
      _tag: 'Ingest',
      records: [source('a')],
    };
    // The empty cloud state is in order by itself; the refusal comes from the source that the
    // command brings into it.
    expect(() => applyContactIdentityCommand(cloud, createContactIdentity(cloud), command)).toThrow(
      refusal('WrongScope'),
    );
  });
});

test('the order in which contacts arrive and are separated decides nothing', () => {
  const chance = createChance(3);
  for (let round = 0; round < 200; round += 1) {
    const ids = ['a', 'b', 'c', 'd', 'e', 'f'].slice(0, 3 + chance.below(4));
    const records = ids.map((id) => randomSource(chance, id));
    // There are at least three ids, so the empty defaults serve the type checker and are never
    // used.
    const [left = '', right = ''] = chance.shuffled(ids);
    const separate: IdentityChange = { _tag: 'Separate', left: [left], right: [right] };

    const atOnce = apply(apply(stateOf([]), { _tag: 'Ingest', records }).state, separate);

    // The second way to the same facts: the contacts arrive singly in random order, and the
    // separation falls somewhere between them or after the last.
    let state = stateOf([]);
    let isSeparated = false;
    for (const record of chance.shuffled(records)) {
      ({ state } = apply(state, { _tag: 'Ingest', records: [record] }));
      // A separation may name only sources that the state holds, so it has to wait until both have
      // arrived.
      const areThere = [left, right].every((id) => state.sources.some((known) => known.id === id));
      if (areThere && !isSeparated && chance.happens(0.5)) {
        ({ state } = apply(state, separate));
        isSeparated = true;
      }
    }
    // If chance never placed the separation, it is made now. Otherwise a recompute takes its
    // place, so both ways end with the same facts.
    const oneByOne = apply(state, isSeparated ? recompute : separate);

    // The ids of suppressed links are left out of the comparison, so those may differ with the
    // order. Everything else in the projection has to agree.
    const { suppressedAssertionIds: _, ...expected } = atOnce.projection;
    expect(oneByOne.projection).toMatchObject(expected);
  }
});

test('whatever the owner does, the people are those of the plain rules', () => {
  const chance = createChance(4);
  const ids = ['a', 'b', 'c', 'd', 'e', 'f'];
  for (let round = 0; round < 60; round += 1) {
    const records = ids.map((id) => randomSource(chance, id));
    let { state, projection } = apply(stateOf([]), { _tag: 'Ingest', records });
    for (let step = 0; step < 8; step += 1) {
      const [first = '', second = '', third = ''] = chance.shuffled(ids);
      // At most two of the people as they stand now, so a review can be about one person alone or,
      // in a state without people, about nobody.
      const people = chance.shuffled(projection.people).slice(0, 2);
      const seen = people.flatMap((person) => person.sourceIds);
      const known = new Map(state.sources.map((record) => [record.id, record]));
      const updated = randomSource(chance, first);
      // Every candidate is built before one is picked, so each must cope with a state that has no
      // separations or links: the id 'none' then stands in and is refused. Ingests carry revision
      // 3 + step, from 3 to 10, so a later update outranks an earlier one. As 'same' is listed
      // twice, reviews lean towards joining.
      const change = chance.pick<IdentityChange>([
        { _tag: 'Separate', left: [first], right: [second, third] },
        { _tag: 'ClearSeparation', separationId: chance.pick(state.separations)?.id ?? 'none' },
        { _tag: 'Undo', assertionIds: [chance.pick(state.assertions)?.id ?? 'none'] },
        { _tag: 'SetSelf', sourceIds: [first], value: chance.pick(['me', 'not-me']) },
        { _tag: 'PreferAnchor', anchorId: `anchor-${first}` },
        { _tag: 'Ingest', records: [{ ...updated, revision: 3 + step }] },
        {
          _tag: 'Review',
          items: [
            {
              id: 'item',
              components: people.map((person) => person.sourceIds),
              sources: seen.map((sourceId) => ({
                sourceId,
                revision: known.get(sourceId)?.revision ?? 0,
              })),
              decision: chance.pick(['same', 'same', 'different']),
            },
          ],
        },
      ]);
      try {
        // The assignment happens only once apply has returned, so after a refusal the next step
        // goes on from the last good state and projection.
        ({ state, projection } = apply(state, change));
      } catch {
        // Refused, as chance asks for much that can't be.
        continue;
      }
      // The plain rules get the state that the engine has just finished and must give it back
      // unchanged. This checks the stored state as well as the people read from it.
      expect(plainDerivation(state, true)).toEqual({ state, projection });
    }
  }
});

test('a failing command leaves nothing behind', () => {
  const state = stateOf([source('a')]);
  // A deep copy, so that a change made in place anywhere inside the state would show.
  const before = structuredClone(state);
  // The anchor already belongs to source a. This record stands last in the command, so the failure
  // comes after two others that would have been fine.
  const conflicting = source('c', {}, { anchorId: 'anchor-a' });
  expect(() =>
    apply(state, { _tag: 'Ingest', records: [source('b'), source('d'), conflicting] }),
  ).toThrow(refusal('SourceConflict'));
  expect(state).toEqual(before);
  expect(peopleOf({ projection: projectContactIdentity(owner, state) })).toEqual(['a']);
});
