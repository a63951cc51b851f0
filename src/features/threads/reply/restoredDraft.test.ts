/*
 * Tests how a failed text rejoins the draft: alone, or on a line beneath, but not again where it
 * already stands as a line of its own.
 */
import { restoredDraft } from './restoredDraft';

test.each([
  ['beside nothing', undefined, 'Who is this?'],
  ['beneath what was written since', 'Hello ', 'Hello\nWho is this?'],
  ['once, where it still stands', 'Who is this? ', 'Who is this?'],
  ['once, where it came back before others', 'Who is this?\nHello', 'Who is this?\nHello'],
  ['once, however often it is asked for', 'Hello\nWho is this?', 'Hello\nWho is this?'],
])('a failed text comes back %s', (_, draft, restored) => {
  expect(restoredDraft(draft, 'Who is this?')).toBe(restored);
});
