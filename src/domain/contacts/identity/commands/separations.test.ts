/*
 * Checks how sources are kept apart, how that is lifted again, and how undoing a link leaves a
 * separation behind. Sources with the same name and phone would be joined by themselves, so a case
 * can tell from the people whether a separation is in force. The cases on clearing mix present and
 * unavailable sources, since lifting frees only those present.
 */
import { apply, peopleOf, refusal, source, stateOf } from '../identityState.fixture';
import type { ContactIdentityState } from '../records/identityState';

const ann = { displayName: 'Ann', phones: ['+14155550100'] };
const gone = { availability: 'unavailable' } as const;

function separate(state: ContactIdentityState, left: string[], right: string[]) {
  return apply(state, { _tag: 'Separate', left, right }, { commandId: 'cut' });
}

function clear(state: ContactIdentityState, separationId = 'separation:cut') {
  return apply(state, { _tag: 'ClearSeparation', separationId });
}

describe('separating', () => {
  const state = stateOf([source('a', ann), source('b', ann)], {
    sourceAliases: [{ aliasId: 'b2', sourceId: 'b' }],
  });

  test('keeps apart who would be one, under whatever id they are named', () => {
    expect(peopleOf(apply(state, { _tag: 'Recompute' }))).toEqual(['a+b']);
    // The repeated 'a' collapses to one, and the alias 'b2' is stored as 'b'.
    const separated = separate(state, ['a', 'a'], ['b2']);
    expect(peopleOf(separated)).toEqual(['a', 'b']);
    expect(separated.state.separations).toEqual([
      {
        id: 'separation:cut',
        left: ['a'],
        right: ['b'],
        cleared: false,
        origin: 'not-same',
        createdAt: 1,
      },
    ]);
  });

  test('needs two sides that share nobody', () => {
    // 'b2' is another id of 'b', so both sides hold the same source although the given ids differ.
    expect(() => separate(state, ['b'], ['b2'])).toThrow(refusal('InvalidInput'));
    expect(() => separate(state, [], ['b'])).toThrow(refusal('InvalidInput'));
    expect(() => separate(state, ['x'], ['b'])).toThrow(refusal('NotFound'));
  });
});

describe('clearing a separation', () => {
  test('sets only those free who are there', () => {
    const { state } = separate(
      stateOf([source('a', ann), source('b', ann), source('x', {}, gone), source('y', {}, gone)]),
      ['a', 'x'],
      ['b', 'y'],
    );
    const cleared = clear(state);
    expect(peopleOf(cleared)).toEqual(['a+b']);
    // Here a and b are free and become one person. The absent x stays apart from the whole right
    // side, where b now stands for a and b. The absent y stays apart from a and b in turn.
    expect(cleared.state.separations).toMatchObject([
      { id: 'separation:cut', cleared: true },
      { id: 'separation:cut:retained-left', left: ['x'], right: ['a', 'b', 'y'], cleared: false },
      { id: 'separation:cut:retained-right', left: ['a', 'b'], right: ['y'], cleared: false },
    ]);

    // The returning x has the same name and phone as the others, so it is the retained separation
    // that keeps it out of their person.
    const back = { ...source('x', ann), revision: 2 };
    expect(peopleOf(apply(cleared.state, { _tag: 'Ingest', records: [back] }))).toEqual([
      'a+b',
      'x',
    ]);
  });

  test('does nothing when it is cleared or a side is gone', () => {
    const { state } = separate(stateOf([source('a'), source('b')]), ['a'], ['b']);
    const { state: cleared } = clear(state);
    expect(clear(cleared)).toMatchObject({ status: 'NoOp', items: [] });
    expect(clear(cleared).state).toBe(cleared);

    // With b unavailable the right side has nobody to set free, so the separation stays in force.
    const absent = separate(stateOf([source('a'), source('b', {}, gone)]), ['a'], ['b']);
    expect(clear(absent.state).status).toBe('NoOp');
    expect(() => clear(absent.state, 'none')).toThrow(refusal('NotFound'));
  });
});

test('undoing a link keeps apart whom it joined, until that is cleared', () => {
  const { state } = apply(stateOf([source('a', ann), source('b', ann)]), { _tag: 'Recompute' });
  const [link] = state.assertions;
  // Naming the link twice must still give a single separation.
  const assertionIds = [link?.id ?? '', link?.id ?? ''];
  const undone = apply(state, { _tag: 'Undo', assertionIds });
  expect(peopleOf(undone)).toEqual(['a', 'b']);
  expect(undone.state.separations).toMatchObject([
    { id: `undo:${link?.id}`, left: ['a'], right: ['b'], origin: 'undo' },
  ]);

  const cleared = clear(undone.state, `undo:${link?.id}`);
  expect(peopleOf(cleared)).toEqual(['a+b']);
  const again = apply(cleared.state, { _tag: 'Undo', assertionIds });
  // The second undo puts a separation in force under the same id, in place of the cleared one. It
  // is the fourth command after Recompute, the first undo and the clearing, hence 4.
  expect(again.state.separations).toMatchObject([{ cleared: false, createdAt: 4 }]);
  expect(() => apply(state, { _tag: 'Undo', assertionIds: [] })).toThrow(refusal('InvalidInput'));
});
