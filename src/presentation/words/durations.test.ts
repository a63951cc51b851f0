/*
 * Checks the running clock, a call's length as shown and as spoken, and the length of an
 * assistant's task.
 */
import { assistantTaskLength, callDuration, elapsedLabel, spokenDuration } from './durations';

// Part-seconds are cut off, and a time before the start reads as zero.
test.each([
  [-5000, '0:00'],
  [59_999, '0:59'],
  [3_599_999, '59:59'],
  [3_600_000, '1:00:00'],
  [43_389_000, '12:03:09'],
])('%d ms on a clock read %s', (elapsed, label) => {
  expect(elapsedLabel(1000, 1000 + elapsed)).toBe(label);
});

test.each([
  [0.9, undefined, undefined],
  [1, '1 sec', '1 second'],
  [59.9, '59 sec', '59 seconds'],
  [119, '1 min', '1 minute'],
  [3660, '1 hr 1 min', '1 hour 1 minute'],
  [7259, '2 hr', '2 hours'],
])('%d seconds read %s, spoken %s', (seconds, short, spoken) => {
  expect([callDuration(seconds), spokenDuration(seconds)]).toEqual([short, spoken]);
});

// Rounded to minutes first: 3570 seconds are 59.5, so 60; 3630 are 60.5, so 61.
test.each([
  [3570, 'an hour'],
  [3630, '61 minutes'],
  [5400, '90 minutes'],
  [7200, '2 hours'],
])('a task of %d seconds runs %s', (seconds, words) => {
  expect(assistantTaskLength(seconds)).toBe(words);
});
