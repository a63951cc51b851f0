/*
 * Checks which choices are offered for a number and its carrier, in the order forward, move, new,
 * and which one is preselected. An `off` text means that a choice is refused and why; undefined
 * means it can be taken.
 */
import { afterMove } from '../steps/stepOrder';
import { choiceLabel, keptChoice, numberChoices } from './numberChoices';

test('a carrier that forwards only from its own app leaves moving, wherever the number is from', () => {
  const { choices, preselected } = numberChoices('+447400123456', 'us-google-fi', true);
  expect(choices.map(({ off, recommended }) => [off, recommended])).toEqual([
    ['Google Fi only forwards from its own app', false],
    [undefined, true],
    [undefined, false],
  ]);
  // A kept 'forward' is refused here, so it gives way to the preselected 'move'. A kept 'new' is
  // still possible and stays.
  expect(keptChoice('forward', choices, preselected)).toBe('move');
  expect(keptChoice('new', choices, preselected)).toBe('new');
  expect(afterMove('us-google-fi', true)).toBe('calling');
});

test.each([
  ['+919810123456', 'in-jio', 'Jio only forwards from its own app', '+91'],
  ['+819012345678', 'jp-softbank', 'SoftBank only forwards from its own app', '+81'],
  ['+393471234567', 'it-windtre', 'WINDTRE can’t forward to Zandle numbers yet', '+39'],
])('%s with %s is led to neither forwarding nor moving', (cell, carrier, refusal, code) => {
  const { choices, preselected } = numberChoices(cell, carrier, true);
  expect(choices.map(({ off }) => off)).toEqual([
    refusal,
    `Moving isn’t available for ${code} numbers yet`,
    undefined,
  ]);
  // With forwarding and moving both refused, a new number is the only choice left to preselect.
  expect(preselected).toBe('new');
});

test.each([
  ['+447400123456', '+44'],
  ['+9991234', 'these'],
])('%s can be forwarded, perhaps at a charge, but not moved', (cell, code) => {
  // The second number starts with no known country code, so the refusal says "these" where the
  // first says "+44".
  const [forward, move] = numberChoices(cell, 'standard-gsm', true).choices;
  expect(move?.off).toBe(`Moving isn’t available for ${code} numbers yet`);
  // The spoken label runs title, recommendation, time and facts together. The pattern leaves the
  // wording about charges open, since it may differ between the two numbers.
  expect(choiceLabel(forward!)).toMatch(
    /^Keep it, forward calls, Recommended, 5 min\. Calls .* for forwarding to a US number\.$/,
  );
});
