import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { getAnimatedStyle } from 'react-native-reanimated';
import { simulatedDisplay } from '@/platform/simulatedDisplay';
import { T } from '../text';
import { ThemeProvider } from '../theme';
import { SegmentedRow } from './SegmentedRow';

jest.useFakeTimers();

const row = (selected: boolean) => (
  <SegmentedRow role="radio" selected={selected} onPress={() => {}}>
    <T>Calm</T>
  </SegmentedRow>
);

function corner(): unknown {
  let view = screen.getByText('Calm').parent;
  while (view && !view.props.jestAnimatedStyle) view = view.parent;
  return (getAnimatedStyle(view as never) as { borderTopLeftRadius: number }).borderTopLeftRadius;
}

const settle = () => act(async () => jest.advanceTimersByTime(2_000));

test('corners swell under a press and come back, also when the press selects the row', async () => {
  await act(async () => simulatedDisplay.set({ reducedMotion: false }));
  const { rerender } = render(row(false), { wrapper: ThemeProvider });
  fireEvent(screen.getByRole('radio'), 'pressIn');
  await settle();
  expect(corner()).toBeCloseTo(16, 1);
  rerender(row(true));
  fireEvent(screen.getByRole('radio'), 'pressOut');
  await settle();
  rerender(row(false));
  await settle();
  expect(corner()).toBeCloseTo(4, 1);
});
