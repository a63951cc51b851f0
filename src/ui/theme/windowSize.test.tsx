/*
 * Checks the window hooks against a simulated display: where each size class begins, and that a
 * change draws only the readers whose answer it alters.
 */
import { act, renderHook } from '@testing-library/react-native';
import { simulatedDisplay } from '@/platform/simulated/display';
import { useFontScale, useReadableWidth, useWindowAtLeast, useWindowSizeClass } from './windowSize';

// The widths stand in pairs around the boundaries; 600, 840 and 1200 already belong to the wider
// class.
test.each([
  [599, 'compact', undefined],
  [600, 'medium', 640],
  [839, 'medium', 640],
  [840, 'expanded', 720],
  [1199, 'expanded', 720],
  [1200, 'large', 720],
])('a window %d wide is %s', (width, sizeClass, readableWidth) => {
  simulatedDisplay.set({ width });
  const { result } = renderHook(() => [useWindowSizeClass(), useReadableWidth()]);
  expect(result.current).toEqual([sizeClass, readableWidth]);
});

test('a reader is drawn again only when its own answer changes', () => {
  simulatedDisplay.set({ width: 400, fontScale: 1 });
  const draws = { sizeClass: 0, wide: 0, fontScale: 0 };
  // The counter goes up in the render callback itself, so it counts draws and not notifications.
  renderHook(() => [draws.sizeClass++, useWindowSizeClass()]);
  renderHook(() => [draws.wide++, useWindowAtLeast(680)]);
  renderHook(() => [draws.fontScale++, useFontScale()]);

  const drawnBy = (change: Parameters<typeof simulatedDisplay.set>[0]) => {
    // Clears the counts of the first draws and of earlier changes. The same object is returned
    // each time, so a result has to be checked before the next call.
    Object.assign(draws, { sizeClass: 0, wide: 0, fontScale: 0 });
    act(() => simulatedDisplay.set(change));
    return draws;
  };
  expect(drawnBy({ width: 620 })).toEqual({ sizeClass: 1, wide: 0, fontScale: 0 });
  // 680 is still medium, so only the threshold reader changes its answer; at 700 neither does.
  expect(drawnBy({ width: 680 })).toEqual({ sizeClass: 0, wide: 1, fontScale: 0 });
  expect(drawnBy({ width: 700 })).toEqual({ sizeClass: 0, wide: 0, fontScale: 0 });
  expect(drawnBy({ fontScale: 1.3 })).toEqual({ sizeClass: 0, wide: 0, fontScale: 1 });
});
