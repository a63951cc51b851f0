/*
 * Checks how failures are worded and whether they leave a record failed or uncertain.
 */
import { smsRefusal } from '../../messaging/smsPolicyError';
import { LiveError } from '../liveError';
import { failedStatus, providerError } from './providerError';

// The same 503 is uncertain unless marked unsent. Without that mark, any status below 500 counts
// as failed, 0 included.
test.each([
  [{ status: 503, unsent: true }, 'failed'],
  [{ status: 503 }, 'uncertain'],
  [{ status: 409 }, 'failed'],
  [{ status: 0 }, 'failed'],
])('a record that failed with %j is %s', (fields, expected) => {
  expect(failedStatus(new LiveError({ message: 'No.', ...fields }))).toBe(expected);
});

test('refusals keep what they say', () => {
  const refusal = new LiveError({ status: 0, message: 'No.' });
  expect(providerError(refusal)).toBe(refusal);
  const worded = providerError(smsRefusal('SMS_OPTED_OUT', 'They opted out.'));
  expect(worded).toBeInstanceOf(LiveError);
  expect(worded).toMatchObject({
    status: 403,
    code: 'SMS_OPTED_OUT',
    unsent: true,
    message: 'They opted out.',
  });
});

// Neither the string "404" nor the number 302 is a numeric 4xx status, so both end as 502, like a
// failure without any status.
test.each([undefined, null, 'lost', { status: '404' }, { status: 302 }])(
  'after %j nobody knows what happened',
  (failure) => {
    expect(providerError(failure)).toMatchObject({ status: 502 });
  },
);
