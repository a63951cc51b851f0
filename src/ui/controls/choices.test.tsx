/*
 * Checks that choosing an option or turning a toggle reports the new value and gives the matching
 * haptic. The controls are rendered with fixed values, so the tests look at what is reported, not
 * at a changed display.
 */
import { fireEvent, render, screen } from '@testing-library/react-native';
import { AndroidHaptics, performAndroidHapticsAsync, selectionAsync } from 'expo-haptics';
import { ThemeProvider } from '../theme';
import { CaptureToggle } from './CaptureToggle';
import { Filters } from './Filters';

// The haptic mocks are shared by all tests here; without this, calls from one test would count in
// the next.
beforeEach(() => jest.clearAllMocks());

const options = [
  { value: 'all', label: 'All' },
  { value: 'missed', label: 'Missed' },
];

// Both variants must behave alike; undefined leaves the choice of variant to `Filters`.
describe.each([undefined, 'segmented'] as const)('filters, %s', (variant) => {
  // Renders with "All" chosen, confirms that, presses the named option and returns the fresh
  // handler for the test to inspect.
  const choose = (name: string, disabled?: boolean) => {
    const onChange = jest.fn();
    render(
      <Filters
        variant={variant}
        value="all"
        onChange={onChange}
        options={options}
        disabled={disabled}
      />,
      { wrapper: ThemeProvider },
    );
    expect(screen.getByRole('radio', { checked: true })).toHaveTextContent('All');
    fireEvent.press(screen.getByRole('radio', { name }));
    return onChange;
  };

  test('another option is felt and reported', () => {
    expect(choose('Missed')).toHaveBeenCalledWith('missed');
    expect(selectionAsync).toHaveBeenCalledTimes(1);
  });

  test('the chosen option changes nothing', () => {
    expect(choose('All')).not.toHaveBeenCalled();
    expect(selectionAsync).not.toHaveBeenCalled();
  });

  test('disabled options change nothing', () => {
    expect(choose('Missed', true)).not.toHaveBeenCalled();
  });
});

// The haptic names the state being entered: a toggle that is off gives `Toggle_On`.
test.each([
  [false, AndroidHaptics.Toggle_On],
  [true, AndroidHaptics.Toggle_Off],
])('a toggle that is %s turns over', (value, haptic) => {
  const onChange = jest.fn();
  render(<CaptureToggle label="Record" value={value} onChange={onChange} />, {
    wrapper: ThemeProvider,
  });
  fireEvent.press(screen.getByRole('switch', { name: 'Record', checked: value }));
  expect(onChange).toHaveBeenCalledWith(!value);
  expect(performAndroidHapticsAsync).toHaveBeenCalledWith(haptic);
});
