/*
 * Checks what happens to people, links and open questions when the owner marks sources as their
 * own or as somebody else's, and when they prefer an anchor. Commands go through the fixture's
 * apply, and the state of one result is often handed to the next command, so revisions count up
 * and the effects of earlier commands stay visible.
 */
import { apply, peopleOf, refusal, source, stateOf } from '../identityState.fixture';
import type { ContactIdentityState } from '../records/identityState';

const ann = { displayName: 'Ann', phones: ['+14155550100'] };

function setSelf(state: ContactIdentityState, sourceIds: string[], value: 'me' | 'not-me') {
  return apply(state, { _tag: 'SetSelf', sourceIds, value });
}

test('the owner’s source leaves its person for good', () => {
  const joined = apply(stateOf([source('a', ann), source('b', ann)]), { _tag: 'Recompute' });
  const marked = setSelf(joined.state, ['a'], 'me');
  expect(peopleOf(marked)).toEqual(['b']);
  expect(marked.projection.me).toEqual(['a']);

  const unmarked = setSelf(marked.state, ['a'], 'not-me');
  // Three commands have run, so the new decision bears revision 3, and it has replaced the 'me' of
  // revision 2 instead of standing beside it.
  expect(unmarked.state.selfDecisions).toEqual([{ sourceId: 'a', value: 'not-me', revision: 3 }]);
  // The link that 'me' withdrew is not revived; a second link stands after it.
  expect(unmarked.state.assertions.map(({ withdrawn }) => withdrawn)).toEqual([true, false]);
});

test('a source that may be the owner waits for the answer', () => {
  const hinted = stateOf([source('a', ann, { selfHint: true })]);
  expect(apply(hinted, { _tag: 'Recompute' }).projection).toMatchObject({
    people: [],
    pendingSelf: ['a'],
  });
  expect(peopleOf(setSelf(hinted, ['a'], 'not-me'))).toEqual(['a']);
});

test('only sources that are there can be marked', () => {
  // A source that isn't active must be empty to pass validate, hence no name or phones here.
  const state = stateOf([source('a', {}, { availability: 'unavailable' })]);
  expect(() => setSelf(state, ['a'], 'me')).toThrow(refusal('SourceUnavailable'));
  expect(() => setSelf(state, [], 'me')).toThrow(refusal('SourceUnavailable'));
  expect(() => setSelf(state, ['x'], 'me')).toThrow(refusal('NotFound'));
});

test('the anchor that the owner prefers names the person', () => {
  const { state } = apply(stateOf([source('a', ann), source('b', ann)]), { _tag: 'Recompute' });
  const prefer = (before: ContactIdentityState, anchorId: string) =>
    apply(before, { _tag: 'PreferAnchor', anchorId });
  const preferred = prefer(state, 'anchor-b');
  expect(preferred.projection.people).toMatchObject([{ id: 'anchor-b' }]);
  expect(prefer(preferred.state, 'anchor-a').projection.people).toMatchObject([{ id: 'anchor-a' }]);
  // Anchors have ids of their own, so the id of a source finds none.
  expect(() => prefer(state, 'a')).toThrow(refusal('NotFound'));
});
