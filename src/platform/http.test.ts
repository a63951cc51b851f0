/*
 * Checks which error the phone's request function passes on when the fetch beneath it rejects.
 */
import type { HttpFetch } from './http';

jest.mock('expo/fetch', () => ({ fetch: () => Promise.reject(new Error('fetch failed')) }));
const { httpFetch } = jest.requireActual<{ httpFetch: HttpFetch }>('./http.ts');

test('on the phone an aborted request fails with its reason, any other as a dead network', async () => {
  const reason = new Error('Too slow.');
  // toBe asks for the very same error object, not one with equal text.
  await expect(httpFetch('/', { signal: AbortSignal.abort(reason) })).rejects.toBe(reason);
  await expect(httpFetch('/')).rejects.toThrow('Network request failed');
});
