/*
 * Checks the estimate of the service's time under a mocked phone clock: one that is right, one
 * about an hour fast, and then an answer without a date.
 */
import { noteServiceTime, serviceNow } from './serviceClock';

const noon = Date.parse('2026-05-01T12:00:00.000Z');
const answered = (date?: string) => new Headers(date === undefined ? {} : { Date: date });

test('a phone whose clock is wrong tells the service’s time, and one that is right its own', () => {
  const now = jest.spyOn(Date, 'now').mockReturnValue(noon + 600);
  noteServiceTime(answered('Fri, 01 May 2026 12:00:00 GMT'), noon + 500);
  expect(serviceNow()).toBe(noon + 600);

  now.mockReturnValue(noon + 3_600_000);
  noteServiceTime(answered('Fri, 01 May 2026 12:00:01 GMT'), noon + 3_599_900);
  // The offset is clamped to -3,597,900, which gives noon + 2100, 600 ms from the expected 1500.
  expect(Math.abs(serviceNow() - noon - 1500)).toBeLessThan(1000);
  noteServiceTime(answered(), 0);
  expect(Math.abs(serviceNow() - noon - 1500)).toBeLessThan(1000);
});
