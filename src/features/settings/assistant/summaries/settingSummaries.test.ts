/*
 * Checks the one-line summaries of recording, availability and recognition, mainly at the edges:
 * no exceptions, a single one, and a status that ends right now.
 */
import { defaultCallRecordingSettings } from '@/domain';
import { availabilityLine, recognitionSummary, recordingSummary } from './settingSummaries';

test.each([
  ['all', 0, 'All calls'],
  ['all', 1, 'All calls, except 1 number'],
  ['none', 0, 'No calls'],
  ['none', 3, 'Only 3 numbers'],
] as const)('recording %s with %i exceptions', (mode, count, summary) => {
  const listed = Array.from({ length: count }, (_, index) => `+1202555010${index}`);
  const unused = ['+12025550198', '+12025550199'];
  // The list of the other mode is filled with two numbers on purpose; if it were counted, the
  // summaries would be wrong.
  const [exceptWhenAll, recordWhenNone] = mode === 'all' ? [listed, unused] : [unused, listed];
  const settings = { ...defaultCallRecordingSettings, mode, exceptWhenAll, recordWhenNone };
  expect(recordingSummary(settings)).toBe(summary);
});

// A status has ended once its time is reached: at 1000, one until 1000 is over and one until 1001
// still holds. An end time on an available status is not shown.
test.each([
  [{ state: 'busy', until: 1000 }, /^Available$/],
  [{ state: 'available', until: 5000 }, /^Available$/],
  [{ state: 'away' }, /^Away$/],
  [{ state: 'busy', until: 1001 }, /^Busy until \w{3}.* \d+:\d\d/],
] as const)('%j at 1000', (status, line) => {
  expect(availabilityLine(status, 1000)).toMatch(line);
});

test('recognition counts only while it is on', () => {
  expect([recognitionSummary(true, 1), recognitionSummary(false, 9)]).toEqual([
    'On · 1 number',
    'Off',
  ]);
});
