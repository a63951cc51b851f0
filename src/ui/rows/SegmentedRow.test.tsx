/*
 * Follows a row's top left corner through a press, with fake timers running the animation.
 */
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { simulatedDisplay } from '@/platform/simulated/display';
import { motionAround } from '../motion/motionAround.fixture';
import { T } from '../text';
import { ThemeProvider } from '../theme';
import { SegmentedRow } from './SegmentedRow';

jest.useFakeTimers();

const row = (selected: boolean) => (
  <SegmentedRow role="radio" selected={selected} onPress={() => {}}>
    <T>Calm</T>
  </SegmentedRow>
);

const corner = () => motionAround('Calm').borderTopLeftRadius;

const settle = () => act(async () => jest.advanceTimersByTime(2_000));

test('corners swell under a press and come back, also when the press selects the row', async () => {
  // Under reduced motion the corners would not swell at all.
  await act(async () => simulatedDisplay.set({ reducedMotion: false }));
  const { rerender } = render(row(false), { wrapper: ThemeProvider });
  fireEvent(screen.getByRole('radio'), 'pressIn');
  await settle();
  expect(corner()).toBeCloseTo(16, 1);
  // Selects the row while it is still held. The release must bring the motion back to 0 even so,
  // or the deselected row would show 16 instead of 4.
  rerender(row(true));
  fireEvent(screen.getByRole('radio'), 'pressOut');
  await settle();
  rerender(row(false));
  await settle();
  expect(corner()).toBeCloseTo(4, 1);
});
