/*
 * Checks in what spelling resolveApiBaseUrl returns an address and with which message it refuses
 * one. Setting and page origin go in as arguments, so empty build settings will do.
 */
import { apiHost, webHost } from '@/domain';
import { resolveApiBaseUrl } from './apiBaseUrl';

jest.mock('@/platform/buildSettings', () => ({ buildSettings: {} }));

const path = (length: number) => `https://a.example/${'p'.repeat(length - 18)}`;

// The last row holds because trailing slashes go before the comparison with the production
// address.
test.each([
  ['https://a.example/api//', 'https://a.example/api'],
  [' https://a.example/ ', 'https://a.example'],
  ['http://127.0.0.1:8790/api', 'http://127.0.0.1:8790/api'],
  ['http://app.localhost', 'http://app.localhost'],
  ['http://[::1]:80/x', 'http://[::1]/x'],
  [path(512), path(512)],
  [`https://${apiHost}/vizez-api/`, `https://${webHost}/vizez-api`],
])('%s is the service at %s', (configured, address) => {
  expect(resolveApiBaseUrl(configured)).toBe(address);
});

test.each([
  [undefined, 'VIZEZ_API_URL is required in native Vuvov builds. Set it to the public API URL.'],
  ['a.example/api', 'VIZEZ_API_URL must be an absolute HTTPS URL.'],
  ['http://a.example', 'VIZEZ_API_URL must use HTTPS'],
  ['http://127.0.0.1.example', 'VIZEZ_API_URL must use HTTPS'],
  ['ftp://localhost', 'VIZEZ_API_URL must use HTTPS'],
  ['https://me@a.example', 'VIZEZ_API_URL must use HTTPS'],
  ['https://a.example?key=1', 'VIZEZ_API_URL must use HTTPS'],
  ['https://a.example#part', 'VIZEZ_API_URL must use HTTPS'],
  [path(513), 'VIZEZ_API_URL is too long.'],
])('%s is refused', (configured, message) => {
  expect(() => resolveApiBaseUrl(configured)).toThrow(message);
});

// An empty setting counts as a missing one, and a page's origin must pass the same rules.
test('a page asks the place it came from', () => {
  expect(resolveApiBaseUrl(undefined, 'https://a.example')).toBe('https://a.example/vizez-api');
  expect(() => resolveApiBaseUrl('', 'http://a.example')).toThrow('Browser origin must use HTTPS');
});
