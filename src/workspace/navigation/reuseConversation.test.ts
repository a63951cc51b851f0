/*
 * Checks when an open conversation is brought back, using navigator states built by hand. A stack
 * is searched from its focused screen down, and tabs only at the section in front. Just "reused"
 * comes with a new state; "covered" and "absent" tell that nothing was changed.
 */
import { reuseConversation, type NavigatorRoute, type NavigatorState } from './reuseConversation';

const number = '+14155550134';
const stack = (...routes: NavigatorRoute[]): NavigatorState => ({
  type: 'stack',
  stale: false,
  index: routes.length - 1,
  routes,
});
const home = { name: 'index' };
const conversation = {
  name: 'conversation/[number]',
  params: { number, lineId: 'a', callId: 'old' },
};
const callDetails = { name: 'call-details/[id]' };
const contact = { name: 'contact/[id]' };

test('a conversation beneath call details is brought back, for the call asked for', () => {
  // Bringing the conversation back cuts the call details off the stack, and "new" takes the place
  // of the "old" call.
  const open = stack(home, conversation, callDetails);
  expect(reuseConversation(open, { number, lineId: 'a', callId: 'new' })).toEqual({
    kind: 'reused',
    state: stack(home, { ...conversation, params: { number, lineId: 'a', callId: 'new' } }),
  });
  // With no call asked for, "old" must go too, while line "a" stays as the request names no other.
  expect(reuseConversation(open, { number })).toEqual({
    kind: 'reused',
    state: stack(home, { ...conversation, params: { number, lineId: 'a' } }),
  });
});

// In the second row the upper screen has no line, so it doesn't match "a". Not being call details,
// it covers the match beneath it.
test.each([
  ['beneath another screen', stack(home, conversation, contact), 'covered'],
  [
    'beneath another line of it',
    stack(conversation, { ...conversation, params: { number } }),
    'covered',
  ],
  ['on another line', stack({ ...conversation, params: { number, lineId: 'b' } }), 'absent'],
  [
    'for a number written otherwise',
    stack({ ...conversation, params: { number: '(415) 555-0134' } }),
    'absent',
  ],
])('a conversation %s stays as it is', (_, state, kind) => {
  expect(reuseConversation(state, { number, lineId: 'a' })).toEqual({ kind });
});

test('sections are searched when they are in front and set up', () => {
  const sections = (index: number, stale: boolean): NavigatorState => ({
    type: 'tab',
    index,
    routes: [
      { name: 'inbox', state: { ...stack(home, conversation), stale } },
      { name: 'contacts', state: stack(home) },
    ],
  });
  // The outer state is always marked as set up, so the `stale` given to the inbox alone decides
  // whether the search enters it.
  const root = (nested: NavigatorState) =>
    stack({ name: '(tabs)', state: { ...nested, stale: false } });
  const found = reuseConversation(root(sections(0, false)), { number, callId: 'new' });
  // Only a stack is cut behind the match; the tabs keep "contacts".
  expect(found).toMatchObject({
    kind: 'reused',
    state: {
      routes: [
        {
          state: {
            index: 0,
            routes: [
              { state: { routes: [home, { params: { callId: 'new' } }] } },
              { name: 'contacts' },
            ],
          },
        },
      ],
    },
  });
  // The inbox holds the conversation in both cases, but first it is stale, and then "contacts" is
  // in front.
  expect(reuseConversation(root(sections(0, true)), { number }).kind).toBe('absent');
  expect(reuseConversation(root(sections(1, false)), { number }).kind).toBe('absent');
});
