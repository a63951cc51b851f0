/*
 * Runs the status hook under a fake clock, to show that a mounted page rewords itself once the
 * deadline passes.
 */
import { act, renderHook } from '@/state/renderHook.fixture';
import { availabilityLine } from './settingSummaries';
import { useStatusTime } from './useStatusTime';

test('a page that stays open says so once the owner is available again', () => {
  const sunday = new Date(2026, 2, 8, 20).getTime();
  jest.useFakeTimers({ now: sunday });
  const busy = { state: 'busy', until: new Date(2026, 2, 8, 23, 59).getTime() } as const;
  const view = renderHook(() => availabilityLine(busy, useStatusTime(busy.until)));
  expect(view.current).toMatch(/^Busy until Sun 11:59/);
  // Twelve hours take the clock from 20:00 on Sunday to 08:00 on Monday, past the end at 23:59.
  act(() => void jest.advanceTimersByTime(12 * 3_600_000));
  expect(view.current).toBe('Available');
  view.unmount();
  jest.useRealTimers();
});
