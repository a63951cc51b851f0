/*
 * Checks the moving components under fake timers, with reduced motion switched on the simulated
 * display. Each test that depends on the setting sets it before it renders, then moves the clock
 * and reads the animated style of the view around a known text.
 */
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { simulatedDisplay } from '@/platform/simulated/display';
import { T } from '../text';
import { ThemeProvider } from '../theme';
import { Enter } from './Enter';
import { LoadingIndicator } from './LoadingIndicator';
import { motionAround } from './motionAround.fixture';
import { PressScale } from './PressScale';

jest.useFakeTimers();

/**
 * The async `act` lets React finish the updates that the change sets off before the test goes on.
 */
const reduceMotion = (reducedMotion: boolean) =>
  act(async () => simulatedDisplay.set({ reducedMotion }));

const wait = (ms: number) => act(async () => jest.advanceTimersByTime(ms));

test('content fades in and rises after its delay', async () => {
  await reduceMotion(false);
  render(
    <Enter delay={300}>
      <T>Hello</T>
    </Enter>,
    { wrapper: ThemeProvider },
  );
  // Still 50 ms short of the delay, so the value is 0: invisible, and the full 8 below its place.
  await wait(250);
  expect(motionAround('Hello')).toEqual({ opacity: 0, transform: [{ translateY: 8 }] });
  // Now 1,250 ms in, which leaves the spring 950 ms to settle.
  await wait(1_000);
  expect(motionAround('Hello').opacity).toBeCloseTo(1, 2);
});

test.each([
  ['under reduced motion', true, true],
  ['without an animation', false, false],
])('content is there at once %s', async (_, reduced, animate) => {
  await reduceMotion(reduced);
  render(
    <Enter delay={300} animate={animate}>
      <T>Hello</T>
    </Enter>,
    { wrapper: ThemeProvider },
  );
  // No time has passed since the render, so the content must start out visible instead of fading
  // in quickly.
  expect(motionAround('Hello').opacity).toBe(1);
});

test.each([
  [false, 0.94],
  [true, 1],
])('a press with reduced motion %s leaves a scale of %d', async (reduced, scale) => {
  await reduceMotion(reduced);
  const onPressIn = jest.fn();
  render(
    <PressScale role="button" onPressIn={onPressIn}>
      {({ pressed }) => <T>{pressed ? 'held' : 'free'}</T>}
    </PressScale>,
    { wrapper: ThemeProvider },
  );
  fireEvent(screen.getByRole('button'), 'pressIn');
  await wait(1_000);
  expect(onPressIn).toHaveBeenCalledTimes(1);
  // Finding "held" shows that the children were told of the press in both cases, even where the
  // scale stays at 1.
  expect(motionAround('held').transform).toEqual([{ scale: expect.closeTo(scale, 3) }]);
});

test('the loading indicator says what it is', () => {
  render(<LoadingIndicator />, { wrapper: ThemeProvider });
  expect(screen.getByRole('progressbar', { name: 'Loading' })).toBeTruthy();
});
