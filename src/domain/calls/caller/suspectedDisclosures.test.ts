/*
 * Pairs of a brief item and the assistant's words test when an item counts as told. Most cases go
 * through a helper that allows no items and reports whether its single item was suspected.
 */
import { suspectedDisclosures } from './suspectedDisclosures';

function suspected(item: string, assistantWords: string, callerWords?: string): boolean {
  const briefItems = [{ key: 'item', label: 'Item', text: item }];
  const keys = suspectedDisclosures(
    { allowedItems: [] },
    { briefItems },
    assistantWords,
    callerWords,
  );
  return keys.length > 0;
}

// Only words of four letters or more, or with a digit, count. The dentist item has four, and three
// heard pass the three-fifths mark (15 >= 12) while two do not (10 < 12). Long numbers suffice
// alone if all are heard and they total six digits: 482 and 9135 make seven, 48213 only five.
test.each([
  [
    'most of its words',
    'Sam is at the dentist until noon today',
    'at the dentist until about noon',
    true,
  ],
  ['too few of them', 'Sam is at the dentist until noon today', 'Until noon, I think', false],
  ['one of two words', 'Side gate', 'There is a gate', false],
  ['both of two words', 'Side gate', 'Take the SIDE-gate', true],
  ['its long numbers alone', 'Locker 482 with PIN 9135', 'It is 482, then 9135', true],
  [
    'numbers digit by digit',
    'Locker 488 with PIN 9111',
    'four double eight, nine triple one',
    true,
  ],
  ['one of its numbers', 'Locker 482 with PIN 9135', 'It is 482', false],
  ['a short number by itself', 'Ring at the flat with number 48213', '48213', false],
  ['nothing that could be told apart', 'At sea', 'at sea', false],
])('%s', (_, item, words, suspicious) => {
  expect(suspected(item, words)).toBe(suspicious);
});

test('what the caller said first was no secret', () => {
  expect(suspected('Side gate', 'Yes, the side gate', 'Is it the side gate?')).toBe(false);
  // The caller said "gate" but not "side", so the assistant still added something.
  expect(suspected('Side gate', 'Yes, the side gate', 'Which gate?')).toBe(true);
});

test('items the caller may hear are never suspected', () => {
  const gate = { key: 'gate', label: 'Gate', text: 'Side gate' };
  const lock = { key: 'lock', label: 'Lock', text: 'Lock code 482913' };
  expect(
    suspectedDisclosures(
      { allowedItems: [gate] },
      { briefItems: [gate, lock] },
      'side gate, 482913',
    ),
  ).toEqual(['lock']);
});
