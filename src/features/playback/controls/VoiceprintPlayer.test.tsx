/*
 * Checks that a skip by screen reader is told in call time but sought in file time, within the
 * call's bounds, for a file with 6 seconds before the call.
 */
import { fireEvent, render, screen } from '@testing-library/react-native';
import { ThemeProvider } from '@/ui';
import { seekPlayback } from '../player/sharedPlayback';
import { VoiceprintPlayer } from './VoiceprintPlayer';

let mockPosition = 0;

jest.mock('../player/sharedPlayback', () => ({
  seekPlayback: jest.fn(),
  usePlayback: () => ({ started: true, playing: true, position: mockPosition, duration: 66 }),
}));

// From 11 the call is at 5: back 10 is held at 0, which is 6 in the file. From 61 it is at 55:
// forward 10 is held at 60, which is 66.
test.each([
  [11, '0:05 of 1:00', 'skipBack', 6],
  [11, '0:05 of 1:00', 'skipForward', 21],
  [61, '0:55 of 1:00', 'skipForward', 66],
])('at %d s of the file, told as %s, %s goes to %d s', (position, text, actionName, target) => {
  // Set before rendering, as the mocked hook reads it at each call.
  mockPosition = position;
  render(
    <VoiceprintPlayer
      size="card"
      recording={{ url: '/audio' }}
      durationSeconds={59}
      playbackOffsetMs={6000}
    />,
    { wrapper: ThemeProvider },
  );
  const button = screen.getByRole('button', { name: 'Pause recording' });
  expect(button).toHaveAccessibilityValue({ text });
  fireEvent(button, 'accessibilityAction', { nativeEvent: { actionName } });
  expect(seekPlayback).toHaveBeenLastCalledWith('/audio', target, 6);
});
