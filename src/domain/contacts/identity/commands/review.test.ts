/*
 * Checks how the owner's answers on whether people are the same turn into confirmed links or
 * separations. Items of one command run in order, each on the state that the one before it left.
 * The statuses tell an answer about people who have since changed, 'needs-review', from one that
 * can't be carried out, 'blocked'.
 */
import { apply, peopleOf, refusal, source, stateOf } from '../identityState.fixture';
import type { ContactIdentityReviewItem } from '../records/identityCommand';
import type { ContactIdentityState } from '../records/identityState';

const state = stateOf(['a', 'b', 'c', 'd'].map((id) => source(id)));

function item(
  components: string[][],
  fields: Partial<ContactIdentityReviewItem> = {},
): ContactIdentityReviewItem {
  // The sources are listed at revision 1, which the state holds too, so an item counts as up to
  // date unless a case overrides this.
  const sources = components.flat().map((sourceId) => ({ sourceId, revision: 1 }));
  return { id: 'item', components, sources, decision: 'same', ...fields };
}

function review(before: ContactIdentityState, ...items: ContactIdentityReviewItem[]) {
  return apply(before, { _tag: 'Review', items }, { commandId: 'review' });
}

test('people whom the owner finds to be the same are chained by confirmed links', () => {
  const reviewed = review(state, item([['b'], ['a'], ['d']]));
  expect(reviewed.items).toEqual([{ id: 'item', status: 'applied' }]);
  expect(peopleOf(reviewed)).toEqual(['a+b+d', 'c']);
  // The second link starts from 'a', the first id of the sorted pair, and records both 'a' and 'b'
  // as joined before it.
  expect(reviewed.state.assertions).toMatchObject([
    { id: 'confirmed:review:item:0', leftId: 'b', rightId: 'a', beforeLeft: ['b'] },
    { id: 'confirmed:review:item:1', leftId: 'a', rightId: 'd', beforeLeft: ['a', 'b'] },
  ]);
});

test('each item is judged by the people that the ones before it left', () => {
  // Item 1 joins a and b, so item 2, which still names 'a' alone, is out of date. Item 3 separates
  // that pair from c. Item 4 asks to part three people at once, and item 5 runs into the
  // separation from item 3.
  const reviewed = review(
    state,
    item([['a'], ['b']], { id: '1' }),
    item([['a'], ['c']], { id: '2' }),
    item([['a', 'b'], ['c']], { id: '3', decision: 'different' }),
    item([['a', 'b'], ['c'], ['d']], { id: '4', decision: 'different' }),
    item([['a', 'b'], ['c']], { id: '5' }),
  );
  expect(reviewed.items.map(({ status }) => status)).toEqual([
    'applied',
    'needs-review',
    'applied',
    'blocked',
    'blocked',
  ]);
  expect(peopleOf(reviewed)).toEqual(['a+b', 'c', 'd']);
  expect(reviewed.state.separations).toMatchObject([
    { id: 'review:review:3', left: ['a', 'b'], right: ['c'], origin: 'not-same' },
  ]);
});

test.each([
  ['one person', item([['a']])],
  ['an empty one', item([['a'], []])],
  ['a person that is not so', item([['a', 'b'], ['c']])],
  ['an unknown source', item([['a'], ['x']])],
  [
    'an old revision',
    item([['a'], ['b']], {
      sources: [
        { sourceId: 'a', revision: 1 },
        { sourceId: 'b', revision: 0 },
      ],
    }),
  ],
  ['a source unseen', item([['a'], ['b']], { sources: [{ sourceId: 'a', revision: 1 }] })],
])('an answer on %s is asked for again', (_, stale) => {
  const reviewed = review(state, stale);
  expect(reviewed.items).toEqual([{ id: 'item', status: 'needs-review' }]);
  expect(reviewed.state.assertions).toEqual([]);
});

test('one person named twice is no question', () => {
  // This item is up to date, since 'a' is a person, but it counts one source twice and so is
  // blocked.
  expect(review(state, item([['a'], ['a']])).items).toMatchObject([{ status: 'blocked' }]);
  // Both items take the default id 'item', and a repeated id refuses the whole command.
  expect(() => review(state, item([['a'], ['b']]), item([['c'], ['d']]))).toThrow(
    refusal('InvalidInput'),
  );
});
