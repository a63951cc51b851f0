/*
 * The mocked answer has a body that never ends, so only the deadline can settle the request.
 */
import { REQUEST_DEADLINE_MS, RequestTimeout } from '../requestDeadline';
import { authClient } from './authClient';

test('an answer whose body stalls ends at the deadline', async () => {
  jest.useFakeTimers();
  jest.spyOn(globalThis, 'fetch').mockResolvedValue(new Response(new ReadableStream()));
  // Caught before the clock moves, so the rejection is never left unhandled.
  const sent = authClient.phoneNumber.sendOtp({ vizezNumber: '+12025550199' }).catch((e) => e);
  await jest.advanceTimersByTimeAsync(REQUEST_DEADLINE_MS);
  expect(await sent).toBeInstanceOf(RequestTimeout);
});
