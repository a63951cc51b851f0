/*
 * Drives the clocks with fake timers and a simulated phone that moves between foreground and
 * background. The bare clocks are tested through their callbacks, the hooks through the values
 * they return and how often they draw. Timer counts at the end show that nothing keeps running.
 */
import { simulatedPhone } from '@/platform/simulated/phone';
import { act, renderHook } from '@/state/renderHook.fixture';
import { stampDay, stampTime } from '../words/stamps';
import { useCallNow } from './callClock';
import { bindForegroundClock, useExpiryRefresh } from './foregroundClock';
import { useCalendarDay, useLocalDayClock } from './localDayClock';
import { createDeadlineClock } from './wakingClocks';

/**
 * Local time, 29.5 s before midnight and half a second into a second; the waits below are counted
 * from here.
 */
const start = new Date(2026, 2, 4, 23, 59, 30, 500).getTime();
const pass = (ms: number) => act(() => void jest.advanceTimersByTime(ms));

beforeEach(() => {
  jest.useFakeTimers({ now: start, doNotFake: ['queueMicrotask', 'nextTick', 'setImmediate'] });
  // React asks for its test flag whenever a timer draws.
  Object.assign(globalThis, { IS_REACT_ACT_ENVIRONMENT: true });
  // A clock that is bound while the phone is in the background is stopped at once, so each test
  // starts in front.
  simulatedPhone.foreground();
});
afterEach(() => jest.useRealTimers());

// Thirty days are 2,592,000,000 ms, more than the 2,147,483,647 a timer can wait. The clock wakes
// once in between, says nothing and waits for the remaining 444,516,353 ms.
test('a deadline further off than a timer can wait is due on time, not before', () => {
  const deadline = start + 30 * 86_400_000;
  const onDue = jest.fn();
  createDeadlineClock(deadline, onDue);
  pass(deadline - start - 1);
  expect(onDue).not.toHaveBeenCalled();
  pass(1);
  expect(onDue.mock.calls).toEqual([[deadline]]);
  expect(jest.getTimerCount()).toBe(0);
});

test('a bound clock rests in the background and catches up on return, until it is unbound', () => {
  const onDue = jest.fn();
  simulatedPhone.background();
  const unbind = bindForegroundClock(createDeadlineClock(start + 60_000, onDue));
  pass(3_600_000);
  expect(onDue).not.toHaveBeenCalled();
  simulatedPhone.foreground();
  expect(onDue).toHaveBeenCalledTimes(1);
  // A deadline clock reports again on each refresh after its deadline, so a subscription left
  // behind would make this a second call.
  unbind();
  simulatedPhone.background();
  simulatedPhone.foreground();
  expect(onDue).toHaveBeenCalledTimes(1);
});

test('a view is drawn again at its newest expiry only', () => {
  const view = renderHook(useExpiryRefresh, { props: start + 1000 });
  view.rerender(start + 5000);
  const drawn = view.drawings;
  // This passes the first expiry at 1000 ms, whose clock was stopped when the new one took its
  // place.
  pass(4999);
  expect(view.drawings).toBe(drawn);
  pass(1);
  expect(view.drawings).toBe(drawn + 1);
  view.unmount();
});

test('the day turns at midnight, and nothing is drawn for the rest of it', () => {
  const day = renderHook(useCalendarDay);
  pass(29_499);
  expect(day.current).toBe('2026-3-4');
  pass(1);
  expect(day.current).toBe('2026-3-5');
  // The clock still wakes every minute, but the same day and zone set no state: one drawing at the
  // start and one at midnight.
  pass(12 * 3_600_000);
  expect(day.drawings).toBe(2);
  day.unmount();
  expect(jest.getTimerCount()).toBe(0);
});

test('after a flight all times are told in the new zone, and at home again in the old one', () => {
  jest.setSystemTime(Date.UTC(2026, 2, 5, 1, 0, 40));
  const callAt = Date.UTC(2026, 2, 4, 22, 30);
  const clock = renderHook(useLocalDayClock);
  const told = () => [stampDay(callAt, clock.current), stampTime(callAt)];
  const atHome = told();

  // A phone's engine learns of the zone for new formatters only: its `Date` stays in the old one.
  const { DateTimeFormat } = Intl;
  const formatter = jest.spyOn(Intl, 'DateTimeFormat');
  const fly = (timeZone?: string) => {
    simulatedPhone.background();
    pass(1000);
    formatter.mockImplementation(
      (locale, options) => new DateTimeFormat(locale, { timeZone, ...options }),
    );
    // The clock is stopped in the background, so it is the refresh on return that finds the other
    // zone.
    act(() => simulatedPhone.foreground());
  };
  fly('Asia/Tokyo');
  expect(told()).toEqual(['Today', '7:30 AM']);
  fly();
  expect(told()).toEqual(atHome);
  formatter.mockRestore();
  clock.unmount();
});

test('call clocks share one timer, which ticks just after each second and ends with the last', () => {
  const clocks = [true, true, false].map((props) => renderHook(useCallNow, { props }));
  expect(jest.getTimerCount()).toBe(1);
  // From half past the second the wait is 1000 - 500 + 4 = 504 ms. The disabled clock is not
  // subscribed and keeps its first time.
  pass(504);
  expect(clocks.map(({ current }) => current - start)).toEqual([504, 504, 0]);
  for (const clock of clocks) clock.unmount();
  expect(jest.getTimerCount()).toBe(0);
});

test('the first drawing after the call clock stood still shows the time of now', () => {
  renderHook(() => useCallNow(true)).unmount();
  pass(600_000);
  const seen: number[] = [];
  renderHook(() => seen.push(useCallNow(true))).unmount();
  // The first drawing comes before the subscription winds the clock, so `read` itself has to
  // replace the old time.
  expect(seen[0]).toBe(start + 600_000);
});
