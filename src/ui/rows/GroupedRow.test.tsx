/*
 * Renders rows inside the theme and finds them by role and accessible name, as a screen reader
 * would. The cases check that a row is exposed as one button, one switch or no control, and that a
 * press reaches only the handler meant for it.
 */
import { fireEvent, render, screen } from '@testing-library/react-native';
import { AndroidHaptics, performAndroidHapticsAsync } from 'expo-haptics';
import { IconButton } from '../controls';
import { T } from '../text';
import { ThemeProvider } from '../theme';
import { GroupedRow, type GroupedRowProps } from './GroupedRow';
import { SegmentedRow } from './SegmentedRow';

const show = (row: GroupedRowProps) => render(<GroupedRow {...row} />, { wrapper: ThemeProvider });

test.each<[Partial<GroupedRowProps>, string]>([
  [{ value: 'English' }, 'Language, English'],
  [{ detail: 'Of the assistant', value: 'English' }, 'Language, Of the assistant, English'],
  [{ value: 'English', label: 'Change the language' }, 'Change the language'],
])('a row with %j is read as "%s" and pressed as one', (row, name) => {
  const onPress = jest.fn();
  show({ title: 'Language', onPress, ...row });
  fireEvent.press(screen.getByRole('button', { name }));
  expect(onPress).toHaveBeenCalledTimes(1);
});

test('a row that does nothing is no button', () => {
  show({ title: 'Version', value: '1.0' });
  // Without `onPress` the row gets no role, so its title and value stay separate texts.
  expect(screen.queryByRole('button')).toBeNull();
  expect(screen.getByText('1.0')).toBeTruthy();
});

test('a toggle row is one switch, which turns with the feel of one', () => {
  const onChange = jest.fn();
  show({ title: 'Answer', detail: 'For me', toggle: { value: false, onChange } });
  fireEvent.press(screen.getByRole('switch', { name: 'Answer', checked: false }));
  expect(onChange).toHaveBeenCalledWith(true);
  expect(performAndroidHapticsAsync).toHaveBeenLastCalledWith(AndroidHaptics.Toggle_On);
  // The drawn switch inside must not count as a second one beside the row.
  expect(screen.getAllByRole('switch')).toHaveLength(1);
});

// The two flags stop the press differently. A disabled toggle gives the row no press handler at
// all, while a disabled row keeps its handler and hands `disabled` to the pressable.
test.each([
  ['the toggle', {}, { disabled: true }],
  ['the row', { disabled: true }, {}],
])('a switch stays as it is when %s is disabled', (_, row, toggle) => {
  const onChange = jest.fn();
  show({ title: 'Answer', toggle: { value: true, onChange, ...toggle }, ...row });
  fireEvent.press(screen.getByRole('switch', { disabled: true }));
  expect(onChange).not.toHaveBeenCalled();
});

test('what trails a row is pressed for itself', () => {
  const open = jest.fn();
  const call = jest.fn();
  render(
    <SegmentedRow
      role="button"
      aria-label="Ann"
      onPress={open}
      trailing={<IconButton label="Call Ann" icon="call" onPress={call} />}
    >
      <T>Ann</T>
    </SegmentedRow>,
    { wrapper: ThemeProvider },
  );
  fireEvent.press(screen.getByRole('button', { name: 'Call Ann' }));
  expect(open).not.toHaveBeenCalled();
  fireEvent.press(screen.getByRole('button', { name: 'Ann' }));
  // Each count is 1, so the second press opened the row without also calling.
  expect([open, call].map((pressed) => pressed.mock.calls.length)).toEqual([1, 1]);
});
