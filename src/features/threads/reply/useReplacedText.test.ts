/*
 * Tests `typedLate` on its own: the field reports a text that was typed into an earlier state, and
 * the same change must be made to the text that has replaced it.
 */
import { typedLate } from './useReplacedText';

const sent = { from: 'See you', to: '' };
const returned = { from: 'Bring', to: 'See you\nBring' };

// In the fifth row "i" was added at 5 of "Bring". The new text is 8 longer and ends alike, so the
// "i" goes in at 13. A report equal to the old text is left as it is.
test.each([
  [sent, 'See youB', 'B'],
  [sent, 'B', 'B'],
  [sent, 'See you', 'See you'],
  [{ from: 'See youB', to: 'B' }, 'See youBr', 'Br'],
  [returned, 'Bringi', 'See you\nBringi'],
  [returned, 'See you\nBringi', 'See you\nBringi'],
  [returned, 'Bring', 'Bring'],
  [{ from: '', to: 'See you' }, 'B', 'See you\nB'],
  [{ from: '', to: 'See you' }, 'See you!', 'See you!'],
  [{ from: 'On one line', to: 'On another' }, 'On another!', 'On another!'],
])('after %j the field reports "%s", which means "%s"', (replacement, typed, meant) => {
  expect(typedLate([replacement], typed)).toBe(meant);
});

test.each([
  ['that was put back behind it', [{ from: 'Bring', to: 'Bring\nWho?' }], 'Bringi', 'Bringi\nWho?'],
  [
    'that came back before the field had let go of it',
    [
      { from: 'HiYo', to: 'Yo' },
      { from: 'Yo', to: 'Hi\nYo' },
    ],
    'HiYoB',
    'Hi\nYoB',
  ],
])('a text %s stands there once', (_, replacements, typed, meant) => {
  expect(typedLate(replacements, typed)).toBe(meant);
});
