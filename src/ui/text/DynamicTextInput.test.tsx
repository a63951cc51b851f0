/*
 * Checks that typing counts as the owner's doing while the change is handled, and no longer once
 * the timers have run.
 */
import { fireEvent, render, screen } from '@testing-library/react-native';
import { isOwnersDoing } from '@/platform/secondTap';
import { DynamicTextInput } from './DynamicTextInput';

jest.useFakeTimers();

test('what changes with a typed letter is its owner’s doing', () => {
  // Its return value captures the state during the call, so noting must come first.
  const onChange = jest.fn(isOwnersDoing);
  render(<DynamicTextInput aria-label="Reply" onChange={onChange} />);
  fireEvent(screen.getByLabelText('Reply'), 'change', { nativeEvent: { text: 'k' } });
  expect(onChange).toHaveReturnedWith(true);
  jest.runAllTimers();
  expect(isOwnersDoing()).toBe(false);
});
