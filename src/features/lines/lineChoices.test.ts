/*
 * Checks the plain function behind the pickers, without its hooks: which lines are disabled, and
 * how an account marks them.
 */
import { lineChoices } from './lineChoices';

/**
 * `work` can't text but is the current line in the first test, and `old` has no `sms`, which
 * counts as unknown and not as false.
 */
const lines = [
  { id: 'work', label: 'Work', number: '+14155550100', sms: false },
  { id: 'desk', label: '', number: '+14155550101', sms: false },
  { id: 'old', label: 'Old', number: '+14155550102' },
];

test('only a line that is known not to text is disabled, and never the current one', () => {
  expect(lineChoices(lines, 'work')).toMatchObject([
    { title: 'Work · (415) 555-0100', selected: true, disabled: false },
    { title: '(415) 555-0101', selected: false, disabled: true },
    { selected: false, disabled: false },
  ]);
});

test("a shared account's lines carry its initial", () => {
  const [choice] = lineChoices(lines, undefined, { id: 'family', name: 'Lindqvist family' });
  expect(choice?.mark.account?.initial).toBe('L');
});
