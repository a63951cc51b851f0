/*
 * Checks that a text action is found by its spoken label, not its visible one, and has an Android
 * ripple in its foreground or background.
 */
import { render, screen } from '@testing-library/react-native';
import { ThemeProvider } from '@/ui';
import { TextAction } from './TextAction';

test('a text action answers a press with the ripple', () => {
  render(<TextAction label="Change" spoken="Change carrier" onPress={() => {}} />, {
    wrapper: ThemeProvider,
  });
  const { props } = screen.getByRole('button', { name: 'Change carrier' });
  expect(props.nativeForegroundAndroid ?? props.nativeBackgroundAndroid).toMatchObject({
    type: 'RippleAndroid',
  });
});
