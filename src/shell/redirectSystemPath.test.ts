/*
 * Checks which address the router gets for a link from outside, first when the link starts the
 * app, then when the app is already running.
 */
import { redirectSystemPath } from './redirectSystemPath';

// Removing the cookie must leave a well-formed query: the "?" goes too when nothing follows, but
// stays when another parameter does.
test.each([
  ['tel:+14155550134', '/inbox'],
  ['TEL:911', '/inbox'],
  ['/call/call_1', '/call/call_1'],
  ['vizez-app:///?cookie=vizez-app.session_token%3Dsecret', 'vizez-app:///'],
  [
    '/google-accounts?cookie=secret&googleResult=connected',
    '/google-accounts?googleResult=connected',
  ],
  ['/inbox?lineId=1&cookie=secret', '/inbox?lineId=1'],
  ['https://example.com/contact/tel:1', 'https://example.com/contact/tel:1'],
])('%s opens %s', (path, opened) => {
  expect(redirectSystemPath({ path, initial: true })).toBe(opened);
});

// An empty result means nothing opens. It takes a query straight after the root: the bare root and
// a named page still open.
test.each([
  ['vizez-app:///?cookie=vizez-app.session_token%3Dsecret', ''],
  ['vizez-app:///?error=account_already_linked', ''],
  ['vizez-app:///', 'vizez-app:///'],
  [
    'vizez-app:///google-accounts?cookie=secret&googleResult=connected',
    'vizez-app:///google-accounts?googleResult=connected',
  ],
  ['tel:+14155550134', '/inbox'],
])('while the app runs, %s opens "%s"', (path, opened) => {
  expect(redirectSystemPath({ path, initial: false })).toBe(opened);
});
