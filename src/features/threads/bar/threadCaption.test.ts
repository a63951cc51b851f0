/*
 * Checks what a caption reads, its colour, what is spoken, and when it is set smaller.
 */
import { work } from '@/presentation/records.fixture';
import { tookItLabel, type ThreadAssignment } from '../threadAssignment';
import {
  barCaption,
  captionFontSize,
  captionText,
  captionTone,
  spokenCaption,
  threadCaption,
} from './threadCaption';

/**
 * The facts are spread last, so a row with `line: undefined` takes the default line away.
 */
const caption = (facts: object) => threadCaption({ line: work, active: true, ...facts });
const number = '(202) 555-0123';

// Rows with several facts pin down which wins: a shared number goes before the number, and history
// before the number too. ' WORK ' is dropped as a repeat of the line's label.
test.each([
  [{}, 'Work', 'lineWork'],
  [{ detail: 'Acme' }, 'Work · Acme', 'lineWork'],
  [{ detail: ' WORK ' }, 'Work', 'lineWork'],
  [{ number, detail: 'Acme' }, number, 'labelSecondary'],
  [{ number, sharedNumber: true }, 'Shared by multiple contacts', 'labelSecondary'],
  [{ number, active: false }, 'History on Work', 'lineWork'],
  [{ account: { name: 'Studio' } }, 'Work', 'labelSecondary'],
  [{ line: undefined, active: false }, 'History on Unavailable line', 'labelSecondary'],
  [{ line: undefined, active: false, loading: true }, '', 'labelSecondary'],
])('%j reads %j', (facts, text, tone) => {
  expect([captionText(caption(facts)), captionTone(caption(facts))]).toEqual([text, tone]);
});

// The nameless member gets no assigned label, so the caption stays as it was. In the other rows
// 'Work' leaves the text, and `spokenCaption` has to add it again.
test.each<[ThreadAssignment, string, string]>([
  [{ kind: 'you', source: 'claim' }, 'Assigned to you · Acme', 'You took it'],
  [
    { kind: 'member', source: 'claim', name: ' Priya Nair ' },
    'Assigned to Priya · Acme',
    'Priya took it',
  ],
  [{ kind: 'member', source: 'claim' }, 'Work · Acme', 'Another member took it'],
])('with %j it reads %j, and the line is still spoken', (assignment, text, guardTitle) => {
  const shown = barCaption(caption({ detail: 'Acme' }), assignment);
  expect([captionText(shown), tookItLabel(assignment)]).toEqual([text, guardTitle]);
  expect(spokenCaption(shown)).toContain('Work');
});

test('a caption is set smaller only where that makes it fit', () => {
  // Forty characters need 40 × 5.6 = 224 at size 12 and about 216.3 at size 11. So 224 fits as it
  // is, 220 fits when reduced, and 216 fits neither way and stays at 12.
  const sizes = [224, 220, 216].map((room) => captionFontSize('x'.repeat(40), 1, room));
  expect(sizes).toEqual([12, 11, 12]);
});
