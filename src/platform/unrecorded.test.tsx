/*
 * Changes the front screen and back again, and checks through a Profiler which label each render
 * after the mount leaves on the view.
 */
import { act, render, screen } from '@testing-library/react-native';
import { Profiler } from 'react';
import { UnrecordedInMotion } from './unrecorded';

test('no frame of a moving screen is recorded, nor when it turns back halfway', () => {
  jest.useFakeTimers();
  const frames: string[] = [];
  const noteFrame = (_: string, phase: string) => {
    if (phase !== 'mount') frames.push(screen.getByTestId('stack').props.accessibilityLabel);
  };
  const stack = (front: string) => (
    <Profiler id="frames" onRender={noteFrame}>
      <UnrecordedInMotion testID="stack" front={front} />
    </Profiler>
  );
  render(stack('home'));
  screen.rerender(stack('thread'));
  // A move lasts 1500 ms. Turning back at 1000 starts another, so the mask is still on at 2000 and
  // off by 3000.
  act(() => jest.advanceTimersByTime(1000));
  screen.rerender(stack('home'));
  act(() => jest.advanceTimersByTime(1000));
  expect(frames).toEqual(['ph-no-capture', 'ph-no-capture']);
  act(() => jest.advanceTimersByTime(1000));
  expect(frames).toEqual(['ph-no-capture', 'ph-no-capture', '']);
});
