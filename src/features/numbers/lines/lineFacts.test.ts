/*
 * Pins how a line is named, described and renamed, and how unsettled orders and purchases read in
 * the list of numbers.
 */
import type { RedirectedNumber, WorkspaceLine } from '@/domain';
import { lineSummary } from '@/presentation';
import { forwardsHere, lineAbilities, lineFacts, renamedLabel } from './lineFacts';
import { hasNothingYet, numberOrderDetail } from './numbersWording';

/**
 * An active-looking German line with a US number; each case overrides only what it is about.
 */
const line = (more?: Partial<WorkspaceLine>): WorkspaceLine => ({
  id: 'line',
  number: '+14155550100',
  label: 'Work',
  country: 'DE',
  voice: true,
  sms: true,
  inbound: true,
  ...more,
});

// "555 0100" matches the end of +14155550100, so the formatted number becomes the title and the
// label is blank.
test('a label that repeats the number is no name', () => {
  const unnamed = line({ label: '555 0100', sms: false });
  expect(lineFacts(unnamed, false)).toMatchObject({
    title: '(415) 555-0100',
    label: '',
    released: true,
  });
  expect(lineSummary(unnamed, false)).toBe('Calls only');
  expect(lineSummary(line({ voice: false }), true)).toBe('(415) 555-0100 · Default line');
});

// DE is among the offered countries and gets its name. FR isn't, so its code is shown, and a blank
// country gives undefined.
test.each([
  [line(), { choice: 'Use for new calls and texts', country: 'Germany', capabilityGlyph: 'call' }],
  [line({ voice: false, country: 'FR' }), { choice: 'Use for new texts', country: 'FR' }],
  [
    line({ voice: false, sms: false, country: '' }),
    { choice: 'Calls and texts unavailable', country: undefined },
  ],
  [undefined, { choice: '', capability: '', capabilityGlyph: 'chat' }],
])('the abilities of line %#', (given, abilities) => {
  expect(lineAbilities(given)).toMatchObject(abilities);
});

// Both sides are trimmed before they are compared, so " Work" is no change from "Work ". Names are
// cut at 40. The emoji takes two UTF-16 units, so after 39 letters only half of it would fit, and
// it is dropped whole.
test.each([
  [' Home ', 'Home'],
  ['  ', undefined],
  [' Work', undefined],
  ['b'.repeat(50), 'b'.repeat(40)],
  [`${'b'.repeat(39)}😀`, 'b'.repeat(39)],
])('"%s" renames "Work " to %s', (typed, saved) => {
  expect(renamedLabel(typed, 'Work ')).toBe(saved);
});

test('two forwarded numbers are named, and the rest are "more"', () => {
  // Only the number field matters to forwardsHere, hence the cast.
  const forwarded = (count: number) => {
    const numbers = ['+14155550101', '+14155550102', '+14155550103'].slice(0, count);
    const redirectedNumbers = numbers.map((number) => ({ number }) as RedirectedNumber);
    return forwardsHere(line({ redirectedNumbers }));
  };
  const two = '(415) 555-0101, (415) 555-0102';
  expect([0, 2, 3].map(forwarded)).toEqual(['None yet', two, `${two} and more`]);
});

test('an order whose outcome is unknown reads neither as failed nor as under way', () => {
  const order = { id: 'order', number: '+14155550100', label: 'Work' };
  expect(numberOrderDetail({ ...order, status: 'uncertain' })).toBe(
    'Activation needs checking · Work\nContact support before ordering this number again.',
  );
});

// Lines and orders are empty in both cases, so recovering alone decides.
test('an unconfirmed purchase is something to list', () => {
  const none = { lines: [], orders: [] };
  expect(hasNothingYet({ ...none, recovering: false })).toBe(true);
  expect(hasNothingYet({ ...none, recovering: true })).toBe(false);
});
