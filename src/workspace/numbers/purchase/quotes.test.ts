/*
 * Checks how long a quote is taken to last and how the time left is worded. The deadline tests
 * hand `noteQuotesArrived` an arrival time of their own, which `quoteDeadline` then finds in a map
 * that all tests here share.
 */
import { quote } from '../quote.fixture';
import { quoteRunningOut, quoteSpoken, quoteText } from './quoteCountdown';
import { noteQuotesArrived, quoteDeadline } from './quoteDeadline';

// Seen at 5000, a quote ends by the device's own count at 605,000. An end at 545,000 is exactly
// 60,000 away and still counts; one at 544,999 is a millisecond too far, so the own count stands.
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
