/*
 * Checks that lateness follows the service's time and not the phone's, with fake timers driving
 * the clock hook.
 */
import { portProgress } from '@/domain';
import { portOrder } from '@/domain/numbers/ports/portOrder.fixture';
import { setPhoneAhead } from '@/platform/serviceClock.fixture';
import { act, renderHook } from '@/state/renderHook.fixture';
import { usePortClock } from './usePortClock';

Object.assign(globalThis, { IS_REACT_ACT_ENVIRONMENT: true });

const minuteMs = 60_000;

// Both the phone's offset and the timers are global, so they are put back for the next test.
afterEach(() => {
  setPhoneAhead(0);
  jest.useRealTimers();
});

test('a number that has just moved is not late on a phone whose clock is ahead', () => {
  jest.useFakeTimers();
  const order = portOrder({ status: 'ported', stageChangedAt: setPhoneAhead(120 * minuteMs) });
  const clock = renderHook(usePortClock);
  const isLate = () => portProgress(order, clock.current, false).delayed;
  expect(isLate()).toBe(false);
  // After 25 minutes the order is still on time; 10 more make 35, which is late.
  act(() => void jest.advanceTimersByTime(25 * minuteMs));
  expect(isLate()).toBe(false);
  act(() => void jest.advanceTimersByTime(10 * minuteMs));
  expect(isLate()).toBe(true);
});
