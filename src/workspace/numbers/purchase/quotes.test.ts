import { act, renderHook } from '@/state/renderHook.fixture';
import { quote } from '../quote.fixture';
import { quoteRunningOut, quoteSpoken, quoteText, useSecondsLeft } from './quoteCountdown';
import { noteQuotesArrived, quoteDeadline } from './quoteDeadline';

Object.assign(globalThis, { IS_REACT_ACT_ENVIRONMENT: true });

afterEach(() => jest.useRealTimers());

test.each([
  [630_000, 600_000],
  [570_000, 570_000],
  [540_000, 540_000],
  [539_999, 600_000],
  [900_000, 600_000],
])(
  'a quote that the service ends after %i ms lasts %i ms, however often it is seen',
  (ends, lasts) => {
    const offered = quote(1, 5000 + ends);
    noteQuotesArrived([offered], 5000);
    noteQuotesArrived([offered], 99_000);
    expect(quoteDeadline(offered)).toBe(5000 + lasts);
  },
);

test('only the last 500 quotes are remembered', () => {
  const offers = Array.from({ length: 501 }, (_, line) => quote(line));
  noteQuotesArrived(offers, 1);
  expect(quoteDeadline(offers[1]!)).toBe(600_001);
  expect(quoteDeadline(offers[0]!)).toBeGreaterThan(Date.now());
});

test.each([
  [125, 'Quote valid · 2:05 left', 'Quote valid for about 3 minutes', false],
  [61, 'Quote valid · 1:01 left', 'Quote valid for about 2 minutes', false],
  [60, 'Quote valid · 1:00 left', 'Quote valid for about 1 minute', true],
  [0, 'Quote expired', 'Quote expired', true],
])('%i seconds left', (seconds, ...told) => {
  expect([quoteText(seconds), quoteSpoken(seconds), quoteRunningOut(seconds)]).toEqual(told);
});

test('the countdown drops with each second and then rests', () => {
  jest.useFakeTimers({ now: 0 });
  const left = renderHook(() => useSecondsLeft(2400));
  const seen = [0, 390, 20, 1000, 1000].map((ms) => {
    act(() => void jest.advanceTimersByTime(ms));
    return left.current;
  });
  expect(seen).toEqual([3, 3, 2, 1, 0]);
  expect(jest.getTimerCount()).toBe(0);
});
