/*
 * Renders a header with a disabled confirm and checks that this doesn't block the way out.
 */
import { fireEvent, render, screen } from '@testing-library/react-native';
import { ThemeProvider } from '../theme';
import { SheetHeader } from './SheetHeader';

test('a header whose confirm is disabled can still be closed', () => {
  const onClose = jest.fn();
  const onPress = jest.fn();
  render(
    <SheetHeader
      title="New contact"
      onClose={onClose}
      confirm={{ label: 'Save', disabled: true, onPress }}
    />,
    { wrapper: ThemeProvider },
  );
  const save = screen.getByRole('button', { name: 'Save' });
  expect(save).toBeDisabled();
  // Pressed although it is disabled, so that the check on `onPress` below proves that the press
  // doesn't get through.
  fireEvent.press(save);
  fireEvent.press(screen.getByRole('button', { name: 'Close dialog' }));
  expect(onPress).not.toHaveBeenCalled();
  expect(onClose).toHaveBeenCalledTimes(1);
});
