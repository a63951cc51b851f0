/*
 * Holds the derivation of people to its rules in two ways. Small states made by hand spell out the
 * expected people, links and questions, while a large address book and random graphs are compared
 * with `plainDerivation`, which applies the rules without remembering anything. The hand-made
 * cases go through `derive`, which also links strong matches. The later tests feed derived states
 * back in, because that is where findings from an earlier state are reused.
 */
import { sameData } from '../../../base/sameData';
import { source, stateOf } from '../identityState.fixture';
import { createChance, randomState, randomSuccessor } from '../randomIdentity.fixture';
import type { ContactIdentitySourceRecord, ContactIdentityState } from '../records/identityState';
import { addressBook } from './addressBook.fixture';
import { deriveContactIdentity } from './deriveContactIdentity';
import { plainDerivation } from './plainDerivation.fixture';

const phone = '+14155550100';
const other = '+14155550101';
const email = 'ann@example.com';

const ann = { displayName: 'Ann', phones: [phone] };

/**
 * Revision 3 lies after the revisions 0 to 2 that the cases give to links and separations, so a
 * link made here can be told by its `createdAt` of 3.
 */
function derive(sources: ContactIdentitySourceRecord[], fields?: Partial<ContactIdentityState>) {
  return deriveContactIdentity(stateOf(sources, { revision: 3, ...fields }), true);
}

/**
 * The id is fixed, so a state with two separations must give one of them another.
 */
function separation(left: string[], right: string[], createdAt = 1) {
  return { id: 'cut', left, right, cleared: false, origin: 'not-same' as const, createdAt };
}

/**
 * Only a `createdAt` above that of a separation lets a confirmation widen one of its sides; an
 * equal one is too early.
 */
function confirmed(leftId: string, rightId: string, createdAt: number) {
  return {
    id: `${leftId}-${rightId}`,
    leftId,
    rightId,
    origin: 'confirmed' as const,
    withdrawn: false,
    createdAt,
    policyVersion: 1 as const,
    leftRevision: 1,
    rightRevision: 1,
    evidence: [],
    beforeLeft: [leftId],
    beforeRight: [rightId],
  };
}

describe('matches', () => {
  test('one number under one name, however written, links two sources', () => {
    const { state, projection } = derive([
      source('s2', { displayName: ' ann  LEE', phones: ['+1 415 555 0100'] }),
      source('s1', { displayName: 'Ann Lee', phones: [phone] }),
    ]);
    // The link runs from `s1` to `s2` although `s2` was given first, so its direction doesn't
    // depend on the order of the sources. The 3 in its id and in `createdAt` is the revision of
    // the state.
    expect(state.assertions).toEqual([
      {
        ...confirmed('s1', 's2', 3),
        id: 'automatic:3:["s1","s2"]',
        origin: 'automatic',
        evidence: ['name', 'vizez'],
      },
    ]);
    expect(projection.people).toEqual([
      { id: 'anchor-s1', sourceIds: ['s1', 's2'], anchorIds: ['anchor-s1', 'anchor-s2'] },
    ]);
    // The anchor that doesn't name the person stays reachable as an alias, so an id handed out
    // before the two were joined still leads to someone.
    expect(projection.aliases).toEqual([{ anchorId: 'anchor-s2', personId: 'anchor-s1' }]);
  });

  // Each row keeps two people and puts the pair up for review. In the second row the names agree
  // too, yet only the address counts as evidence.
  test.each([
    ['a number under two names', { ...ann }, { displayName: 'Bob', phones: [phone] }, ['vizez']],
    [
      'an address, even with the name',
      { ...ann, phones: [], emails: [email] },
      { displayName: 'Ann', emails: [email] },
      ['email'],
    ],
    ['a number without a name', { phones: [phone] }, ann, ['vizez']],
  ])('%s is only a question', (_, left, right, evidence) => {
    const { projection } = derive([source('a', left), source('b', right)]);
    expect(projection.people).toHaveLength(2);
    expect(projection.review).toEqual([
      { leftId: 'a', rightId: 'b', leftRevision: 1, rightRevision: 1, evidence, tier: 'weak' },
    ]);
  });

  test('a number and an address make up for a missing name', () => {
    const { projection } = derive([
      source('a', { phones: [phone], emails: [email] }),
      source('b', { ...ann, emails: [email] }),
    ]);
    expect(projection.candidates).toMatchObject([{ evidence: ['email', 'vizez'], tier: 'strong' }]);
  });

  // Without `c`, the sources `a` and `b` would be linked as in the first test. Bob on the same
  // number turns their pair into a question as well.
  test('a second name on a number puts every match over it in doubt', () => {
    const { projection } = derive([
      source('a', ann),
      source('b', ann),
      source('c', { displayName: 'Bob', phones: [phone] }),
    ]);
    expect(projection.people).toHaveLength(3);
    expect(projection.review.map(({ leftId, rightId }) => leftId + rightId)).toEqual([
      'ab',
      'ac',
      'bc',
    ]);
  });

  test('a national number may be anyone’s and matches nobody', () => {
    const national = { displayName: 'Ann', phones: ['415 555 0100'] };
    expect(derive([source('a', national), source('b', national)]).projection.candidates).toEqual(
      [],
    );
  });
});

describe('separations', () => {
  // `c` shares one number with `a` and the other with `b`, so without a separation it would draw
  // all three into one person.
  const threeOfOneName = [
    source('a', ann),
    source('b', { displayName: 'Ann', phones: [other] }),
    source('c', { displayName: 'Ann', phones: [phone, other] }),
  ];
  const people = (derived: ReturnType<typeof derive>) =>
    derived.projection.people.map((person) => person.sourceIds.join('+'));

  test('who matches both sides stands alone and is asked about', () => {
    const derived = derive(threeOfOneName, { separations: [separation(['a'], ['b'])] });
    expect(people(derived)).toEqual(['a', 'b', 'c']);
    expect(derived.projection.ambiguousSourceIds).toEqual(['c']);
    expect(derived.projection.review).toMatchObject([
      { leftId: 'a', rightId: 'c', tier: 'weak' },
      { leftId: 'b', rightId: 'c', tier: 'weak' },
    ]);
  });

  // Confirmed at 2, after the separation at 1, `c` joins the side of `a`. It then stands opposed
  // to `b`, and that pair is no longer asked about.
  test('a later confirmation puts them on one side', () => {
    const derived = derive(threeOfOneName, {
      separations: [separation(['a'], ['b'])],
      assertions: [confirmed('a', 'c', 2)],
    });
    expect(people(derived)).toEqual(['a+c', 'b']);
    expect(derived.projection.review).toEqual([]);
  });

  // Even the confirmation at 2 fails, because it ties the two sides themselves together: a group
  // that touches both sides widens neither. The link is reported as suppressed.
  test.each([0, 1, 2])(
    'no confirmation of revision %d crosses a separation of revision 1',
    (at) => {
      const derived = derive([source('a'), source('b')], {
        separations: [separation(['a'], ['b'])],
        assertions: [confirmed('a', 'b', at)],
      });
      expect(people(derived)).toEqual(['a', 'b']);
      expect(derived.projection.suppressedAssertionIds).toEqual(['a-b']);
    },
  );

  // Neighbours share one number each. With `a` cut from `d`, both `b` and `c` lie between the
  // sides and are torn off as one group, so they stay together. With `a` and `b` cut from `c`,
  // only `c` leads to `d`, so `d` isn't torn and goes with `c`.
  test('a chain of four breaks where it would cross', () => {
    const chain = [
      source('a', { displayName: 'Ann', phones: ['+14155550100'] }),
      source('b', { displayName: 'Ann', phones: ['+14155550100', '+14155550101'] }),
      source('c', { displayName: 'Ann', phones: ['+14155550101', '+14155550102'] }),
      source('d', { displayName: 'Ann', phones: ['+14155550102'] }),
    ];
    expect(people(derive(chain))).toEqual(['a+b+c+d']);
    const ends = derive(chain, { separations: [separation(['a'], ['d'])] });
    expect(people(ends)).toEqual(['a', 'b+c', 'd']);
    const neighbours = derive(chain, { separations: [separation(['a', 'b'], ['c'])] });
    expect(people(neighbours)).toEqual(['a+b', 'c+d']);
  });
});

describe('sources that come and go', () => {
  // `b` and `c` hold no name, number or address in the absence test, so nothing new is linked
  // there and the list keeps these two, the automatic link first.
  const links = [
    { ...confirmed('a', 'b', 1), origin: 'automatic' as const },
    confirmed('a', 'c', 1),
  ];
  const withdrawn = (b: Partial<ContactIdentitySourceRecord>) =>
    derive([source('a', ann), source('b', {}, b), source('c', {}, b)], {
      assertions: links,
    }).state.assertions.map((link) => link.withdrawn);

  test('absence ends automatic links only, deletion all', () => {
    expect(withdrawn({ availability: 'unavailable' })).toEqual([true, false]);
    expect(withdrawn({ availability: 'deleted' })).toEqual([true, true]);
  });

  // `a` is the owner by decision, which ends even the confirmed link to `c`. `b` carries only a
  // hint, so it waits for an answer, but it is already left out of the matching despite the same
  // name and number.
  test('the owner is nobody’s match', () => {
    const { state, projection } = derive(
      [source('a', ann), source('b', ann, { selfHint: true }), source('c')],
      { assertions: links, selfDecisions: [{ sourceId: 'a', value: 'me', revision: 1 }] },
    );
    expect(state.assertions.map((link) => link.withdrawn)).toEqual([true, true]);
    expect(projection).toMatchObject({ me: ['a'], pendingSelf: ['b'], candidates: [] });
    expect(projection.people.map((person) => person.sourceIds)).toEqual([['c']]);
  });
});

// `i` dates from 5, `j` and `k` from 3. With no preference `j` wins the tie on age; with `i`
// preferred at 2 and `j` at 1, the higher number wins over age.
test('the anchor preferred last names the person, else the oldest', () => {
  const sources = [5, 3, 3].map((createdAt, index) =>
    source('ijk'.charAt(index), ann, { createdAt }),
  );
  const { anchors } = stateOf(sources);
  const nameWith = (preferredAt: (number | undefined)[]) =>
    derive(sources, {
      anchors: anchors.map((anchor, index) => ({ ...anchor, preferredAt: preferredAt[index] })),
    }).projection.people.map((person) => person.id);
  expect(nameWith([])).toEqual(['anchor-j']);
  expect(nameWith([2, 1])).toEqual(['anchor-i']);
});

test('5,000 contacts give what the plain rules give, before and after a change', () => {
  const book = addressBook(5_000, 40);
  const copies = book.sources.slice(20, 1_020).map(({ id, data }) => source(`copy-${id}`, data));
  const sources = [...book.sources, ...copies];
  // The two neighbouring copies come from well behind the colleagues, so their originals don't
  // hold the office number.
  const [left = '', right = ''] = copies.slice(100).map(({ id }) => id);
  const original = right.replace('copy-', '');
  const separations = [
    separation([left], [right]),
    { ...separation([right], [original]), id: 'own' },
  ];
  const state = stateOf(sources, { revision: 3, separations });
  const derived = deriveContactIdentity(state, true);
  // Of the 1,000 copies, 979 join their originals. The 20 copies of colleagues stay apart over the
  // office number that many names share, and so does the one copy separated from its original.
  expect(derived.projection.people).toHaveLength(5_000 + 21);
  expect(sameData(derived, plainDerivation(state, true))).toBe(true);

  // The original takes on the data of a colleague, which moves it out of its old circle into that
  // of the office. All other records stay the same objects in the same places, since
  // `changedSources` compares by identity and place.
  const renamed = { ...source(original, copies[0]?.data), revision: 2 };
  const changed = {
    ...derived.state,
    revision: 4,
    sources: sources.map((known) => (known.id === original ? renamed : known)),
  };
  const again = deriveContactIdentity(changed, true);
  expect(sameData(again, plainDerivation(changed, true))).toBe(true);
});

describe('random graphs', () => {
  test('give what the plain rules give, in any order, and nothing new the second time', () => {
    const chance = createChance(1);
    for (let round = 0; round < 400; round += 1) {
      const state = randomState(chance);
      const extend = chance.happens(0.5);
      const expected = plainDerivation(state, extend);
      const derived = deriveContactIdentity(state, extend);
      expect(derived).toEqual(expected);
      // `deriveContactIdentity` remembers its outcome as settled for the derived state too, which
      // holds only if deriving twice changes nothing. The plain rules check this, as they can't
      // answer from memory.
      expect(plainDerivation(derived.state, extend)).toEqual(expected);

      const reordered = {
        ...state,
        sources: chance.shuffled(state.sources),
        anchors: chance.shuffled(state.anchors),
        assertions: chance.shuffled(state.assertions),
        separations: chance.shuffled(state.separations),
      };
      // Only the projection is compared, because the lists in the state follow the order in which
      // they were given.
      expect(deriveContactIdentity(reordered, extend).projection).toEqual(expected.projection);
    }
  });

  test('give the same whether derived anew or from what was known of an earlier state', () => {
    const chance = createChance(2);
    for (let round = 0; round < 200; round += 1) {
      // Two lines of descent from one state: what one of them learns must not mislead the other.
      let lines = [randomState(chance)];
      for (let step = 0; step < 4; step += 1) {
        // In the first step both entries are the same state, which gives two different successors.
        // From then on each line continues from its own last state.
        lines = [lines[0], lines.at(-1)].map((line) => {
          const state = randomSuccessor(chance, line as ContactIdentityState);
          const extend = chance.happens(0.5);
          const derived = deriveContactIdentity(state, extend);
          expect(derived).toEqual(plainDerivation(state, extend));
          // Asking again with the other `extend` checks that findings remembered a moment ago
          // aren't taken for an answer to a different question.
          expect(deriveContactIdentity(state, !extend)).toEqual(plainDerivation(state, !extend));
          // The next step starts from the derived state, as that is one under which findings were
          // remembered.
          return derived.state;
        });
      }
    }
  });
});
