/*
 * Checks which section's stack a conversation opens in, and that it replaces the shown one only
 * for the same number.
 */
import { conversationNavigation, isConversationPath } from './conversationNavigation';

const number = '+14155550134';

// "%2B" decodes to "+", so the third path matches the number. A lone "%" can't be decoded and is
// compared as it stands, which gives no match instead of an error.
test.each([
  ['/', '/inbox/conversation/[number]', false],
  ['/inbox', '/inbox/conversation/[number]', false],
  ['/inbox/conversation/%2B14155550134', '/inbox/conversation/[number]', true],
  ['/inbox/conversation/%2B14155550199', '/inbox/conversation/[number]', false],
  ['/inbox/conversation/%', '/inbox/conversation/[number]', false],
  ['/search', '/search/conversation/[number]', false],
  ['/search/conversation/%2B14155550199', '/search/conversation/[number]', false],
  ['/contact/new', '/inbox/conversation/[number]', false],
  ['/contact/c_1', '/conversation/[number]', false],
  ['/contacts/person/c_1', '/conversation/[number]', false],
  ['/conversation/+14155550134', '/conversation/[number]', true],
])('from %s it opens at %s, replacing: %p', (path, pathname, replace) => {
  expect(conversationNavigation(path, number)).toEqual({ pathname, replace });
});

test('a path without a number is no conversation', () => {
  // The pattern needs a slash after "conversation".
  expect(isConversationPath('/conversation')).toBe(false);
});
