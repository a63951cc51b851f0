import { restoredDraft } from './restoredDraft';

test.each([
  ['beside nothing', undefined, 'Who is this?'],
  ['beneath what was written since', 'Hello ', 'Hello\nWho is this?'],
  ['once, where it still stands', 'Who is this? ', 'Who is this?'],
])('a failed text comes back %s', (_, draft, restored) => {
  expect(restoredDraft(draft, 'Who is this?')).toBe(restored);
});
