/*
 * Renders the badge and both forms of the picker within the theme, and finds them by the names
 * that a screen reader is given.
 */
import { fireEvent, render, screen } from '@testing-library/react-native';
import { ThemeProvider } from '@/ui';
import { CallingLinePicker } from './CallingLinePicker';
import { LineBadge } from './LineBadge';

// The chip asks for the selected account. With none, its lines are marked without one.
jest.mock('@/data', () => ({ useSelectedAccount: () => undefined }));

const work = { id: 'work', label: 'Work', number: '+14155550100' };
const lines = [work, { id: 'home', label: 'Home', number: '+14155550101' }];
const themed = { wrapper: ThemeProvider };

test.each([
  [{ line: work }, 'Work · ••0100', 'Work · (415) 555-0100'],
  [{ fallback: 'WhatsApp' }, 'WhatsApp', 'WhatsApp'],
  [{ prefix: 'From' }, 'From Unavailable line', 'From Unavailable line'],
])('the badge of %j shows "%s" and says "%s"', (badge, shown, spoken) => {
  render(<LineBadge {...badge} />, themed);
  expect(screen.getByLabelText(spoken)).toHaveTextContent(shown);
});

// The menu reports both presses, the chip only the one that changes the line.
test.each([
  ['menu', 'Choose calling number', [['work'], ['home']]],
  ['chip', 'Send from, Work · (415) 555-0100', [['home']]],
])('choosing the current line and then another in the %s', (form, name, changes) => {
  const onChange = jest.fn();
  render(
    <CallingLinePicker compact={form === 'chip'} value="work" lines={lines} onChange={onChange} />,
    themed,
  );
  // Nothing feeds `onChange` back into `value`, so "work" stays current and the button keeps its
  // name in the second round.
  for (const item of ['Work · (415) 555-0100', 'Home · (415) 555-0101']) {
    fireEvent.press(screen.getByRole('button', { name }));
    fireEvent.press(screen.getByText(item));
  }
  expect(onChange.mock.calls).toEqual(changes);
});
