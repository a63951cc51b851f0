/*
 * Renders the labelled buttons inside the theme provider and checks them as a user meets them: by
 * role, spoken name, state and the presses that get through. Each test makes its own handlers, so
 * no call counts carry over.
 */
import { fireEvent, render, screen } from '@testing-library/react-native';
import { StyleSheet } from 'react-native';
import { ThemeProvider } from '../theme';
import { Button } from './Button';
import { ButtonGroup } from './ButtonGroup';
import { EmptyState } from './EmptyState';
import { GlassProminentButton } from './glass/GlassProminentButton';
import { NativeAction } from './MaterialAction';

/**
 * The lookup throws unless exactly one button has this name, so every press also checks the spoken
 * name.
 */
const press = (name: string) => fireEvent.press(screen.getByRole('button', { name }));

// The last column is the number of calls expected after one press. The name must still be found
// while the action loads.
test.each([
  ['an ordinary action', {}, 1],
  ['a disabled one', { disabled: true }, 0],
  ['a loading one', { loading: true }, 0],
])('%s', (_, state, presses) => {
  const onPress = jest.fn();
  render(<NativeAction label="Save" onPress={onPress} {...state} />, { wrapper: ThemeProvider });
  press('Save');
  expect(onPress).toHaveBeenCalledTimes(presses);
});

// Busy and disabled are separate states to a screen reader, so the lookup asks for both: busy
// true, disabled false.
test('a loading action says that it is busy, and is not disabled', () => {
  render(<NativeAction label="Save" loading onPress={() => {}} />, { wrapper: ThemeProvider });
  expect(screen.getByRole('button', { name: 'Save', busy: true, disabled: false })).toBeTruthy();
});

// The touch height is the drawn height plus both margins: 32 drawn would need 8 above and 8 below.
// The style may be a nested list, so it is flattened before its height is read.
test('a small button can be touched over 48 units', () => {
  render(<NativeAction label="Save" size="xs" onPress={() => {}} />, { wrapper: ThemeProvider });
  const { hitSlop, style } = screen.getByRole('button').props;
  expect(StyleSheet.flatten(style).minHeight + hitSlop.top + hitSlop.bottom).toBe(48);
});

test('a fuller name than the label is what is said', () => {
  render(<Button label="Test" accessibilityLabel="Test busy forwarding" onPress={() => {}} />, {
    wrapper: ThemeProvider,
  });
  expect(screen.getByRole('button', { name: 'Test busy forwarding' })).toBeTruthy();
});

// The first item is found by its fuller name, the second by its label. The second is disabled, so
// its press must reach neither handler.
test('the buttons of a group act for themselves', () => {
  const call = jest.fn();
  const message = jest.fn();
  render(
    <ButtonGroup
      items={[
        { key: 'call', label: 'Call', accessibilityLabel: 'Call Ann', onPress: call },
        { key: 'message', label: 'Message', disabled: true, onPress: message },
      ]}
    />,
    { wrapper: ThemeProvider },
  );
  press('Call Ann');
  press('Message');
  expect(call).toHaveBeenCalledTimes(1);
  expect(message).not.toHaveBeenCalled();
});

// The press is stopped even though the handler is passed in, and the button must still be found
// under its label.
test('a floating button that loads is busy and takes no presses', () => {
  const onPress = jest.fn();
  render(<GlassProminentButton label="Send" loading onPress={onPress} />, {
    wrapper: ThemeProvider,
  });
  press('Send');
  expect(onPress).not.toHaveBeenCalled();
  expect(screen.getByRole('button', { busy: true })).toBeTruthy();
});

// The title must be exposed as a heading, and the action's label and handler must end up on a real
// button.
test('an empty state offers its way out', () => {
  const onPress = jest.fn();
  render(<EmptyState glyph="key" title="No API keys" action={{ label: 'Create', onPress }} />, {
    wrapper: ThemeProvider,
  });
  expect(screen.getByRole('heading', { name: 'No API keys' })).toBeTruthy();
  press('Create');
  expect(onPress).toHaveBeenCalledTimes(1);
});
