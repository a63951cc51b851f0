/*
 * Feeds plainError thrown errors, service answers and values that are no errors, and checks which
 * sentence a person gets. The rows also fix the order of its checks: a timeout comes before the
 * status, a 404 before the message, and a readable message before the status's own sentence.
 */
import { plainError } from './plainError';

const slow = 'That took too long. Check your connection and try again.';
const offline = "You're offline. Reconnect and try again.";
const fallback = "Your numbers couldn't load.";
/**
 * One capital and 179 letters make 180 units, the longest sentence that is passed on; the row with
 * one more gets the fallback.
 */
const sentence = `A${'a'.repeat(179)}`;

test.each([
  [{ name: 'TimeoutError', message: 'Zandle request timed out.' }, slow],
  [{ name: 'AbortError', status: 409 }, slow],
  [{ message: 'It timed out' }, slow],
  [new TypeError('Network Request Failed'), offline],
  [new TypeError('Failed to fetch'), offline],
  [{ status: 404, message: 'This is a fine sentence.' }, fallback],
  [{ status: 409, message: ' Somebody else answered. ' }, 'Somebody else answered.'],
  [{ status: 401, message: 'Your session has expired. Sign in again.' }, /^Your session/],
  [{ status: 401 }, /^You've been signed out/],
  [{ status: 403, message: 'forbidden' }, /^You don't have access/],
  [{ status: 409, message: 'Error: revision' }, /^This changed on another device/],
  [{ status: 429, message: 'Status 429' }, /^Too many tries/],
  [{ status: 500, message: 'Zandle request failed (500).' }, /^Zandle is having trouble/],
  [{ status: 400, message: 'Invalid request body' }, fallback],
  [{ status: 400, message: 'The provider refused.' }, fallback],
  [{ status: 400, message: 'Providers are busy.' }, 'Providers are busy.'],
  [{ message: 'Bad {"json": 1}' }, fallback],
  [{ message: sentence }, sentence],
  [{ message: `${sentence}a` }, fallback],
  ['A thrown text.', fallback],
  [null, fallback],
  [undefined, fallback],
])('%j', (error, expected) => {
  // A pattern in the table stands for the start of a sentence. Given to toEqual as it is, it would
  // be compared as an object and never equal a string.
  expect(plainError(error, fallback)).toEqual(
    expected instanceof RegExp ? expect.stringMatching(expected) : expected,
  );
});
