/*
 * Puts Set-Cookie headers into the stored text and reads the Cookie header back at a chosen time.
 */
import { cookieHeader, withSetCookie } from './storedCookies';

const now = Date.parse('2026-01-01');

test('cookies are sent until they run out or are taken back', () => {
  const stored = withSetCookie(null, 'a=1; Max-Age=60, b=2; Path=/, c=3; Max-Age=5', now);
  expect(cookieHeader(stored, now)).toBe('a=1; b=2; c=3');
  // c lasts 5 seconds, and a cookie that ends exactly now is no longer sent.
  expect(cookieHeader(stored, now + 5000)).toBe('a=1; b=2');
  expect(cookieHeader(withSetCookie(stored, 'a=; Max-Age=0', now), now)).toBe('b=2; c=3');
});

test('a damaged entry does not lose the others', () => {
  expect(cookieHeader('{"a":null,"b":"text","c":{"value":"3"}}', now)).toBe('c=3');
  expect(cookieHeader('{', now)).toBe('');
});
