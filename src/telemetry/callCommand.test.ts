/*
 * Checks how a refused command becomes a sentence: known codes get their own, an unknown or absent
 * code gets the general one, and text that is already a sentence stays. Other failures must come
 * back as the same object.
 */
import { callCommandError } from './callCommand';

test.each([
  ['claimGone', 'This call is no longer available.'],
  ['claimEnrollmentExpired', 'Reconnect this device in Settings to take calls.'],
  ['somethingNew_2', "Couldn't complete this action. Try again."],
  [undefined, "Couldn't complete this action. Try again."],
  ['The line is busy.', 'The line is busy.'],
])('a command refused with %p reads %p', (message, sentence) => {
  expect(callCommandError({ code: 'refused', message })).toMatchObject({
    message: sentence,
    code: 'refused',
  });
});

test('any other failure stays as it is', () => {
  for (const failure of [new Error('x'), { code: 'busy' }, null, 'refused']) {
    expect(callCommandError(failure)).toBe(failure);
  }
});
