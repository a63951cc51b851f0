/*
 * Checks which paths get the session's headers, and that the others still yield an address.
 */
import { pictureSource } from './pictureSource';

jest.mock('@/api', () => ({
  apiBaseUrl: () => 'https://service.example',
  authenticatedRequestHeaders: async () => ({ headers: { Cookie: 'session' } }),
}));

// Joined to the base, `@` turns the service's name into user info and `.` extends it, so both name
// another host.
test.each([
  ['/v1/messages/a/media/0', { Cookie: 'session' }],
  ['@elsewhere.example/v1/a', undefined],
  ['.elsewhere.example/a', undefined],
])('the picture at %s is asked for with %j', async (path, headers) => {
  expect(await pictureSource(path)).toEqual({ uri: `https://service.example${path}`, headers });
});
