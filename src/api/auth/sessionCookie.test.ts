/*
 * Tables pair cookie headers and stored cookies with the token to be read from them; the last test
 * covers which session a token belongs to.
 */
import {
  cookieBelongsToSession,
  nativeSessionToken,
  nativeSessionTokenFromStorage,
} from './sessionCookie';

const name = 'vizez-app.session_token';

// Only the first equals sign splits a cookie, so "t=" survives. The first known name decides, even
// when its value is empty.
test.each([
  [`a=1; ${name} = t.s ; b=2`, 't.s'],
  [`__Secure-${name}=t=`, 't='],
  [`${name}=; __Secure-${name}=t`, null],
  ['a=1; flag', null],
])('the header "%s" carries the token %s', (header, token) => {
  expect(nativeSessionToken(header)).toBe(token);
});

const now = Date.parse('2026-01-01');
const [past, future] = ['2025-12-31', '2026-01-02'];

// Here a cookie that has run out does let the next name be tried. An unreadable date counts as run
// out.
test.each([
  [{ [name]: { value: 't', expires: future } }, 't'],
  [{ [name]: { value: 't', expires: null } }, 't'],
  [{ [name]: { value: 't', expires: past } }, null],
  [{ [name]: { value: 't', expires: 'someday' } }, null],
  [{ [name]: { value: 't', expires: past }, [`__Secure-${name}`]: { value: 's' } }, 's'],
  [{ [name]: 't' }, null],
  ['text', null],
])('the stored cookies %j hold the token %s', (cookies, token) => {
  expect(nativeSessionTokenFromStorage(JSON.stringify(cookies), now)).toBe(token);
});

test('a signed token belongs to its session, a longer one to another', () => {
  const belongs = (token: string, session = 'abc') => cookieBelongsToSession(token, session);
  expect([belongs('abc'), belongs('abc.sig'), belongs('abcd'), belongs('.sig', '')]).toEqual([
    true,
    true,
    false,
    false,
  ]);
});
