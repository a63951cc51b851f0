/*
 * Checks that a get-session request gets a limit of its own while other requests stay unchanged,
 * and that the caller's own abort still gets through.
 */
import { boundSessionCheck, SessionCheckTimeout } from './sessionCheck';

const check = () => ({
  url: 'https://a.example/api/auth/get-session?fresh=1',
  signal: new AbortController().signal,
});
const ended = (signal: AbortSignal) =>
  new Promise((resolve) => signal.addEventListener('abort', () => resolve(signal.reason)));

test('a session check has a limit of its own; nothing else has', async () => {
  expect(await ended(boundSessionCheck(check(), 5).signal)).toEqual(new SessionCheckTimeout());
  const signOut = { ...check(), url: '/api/auth/sign-out' };
  // A copy goes in, because boundSessionCheck writes to the request it is given.
  expect(boundSessionCheck({ ...signOut })).toEqual(signOut);
});

test('whoever asked can still end it', () => {
  const caller = new AbortController();
  const { signal } = boundSessionCheck({ ...check(), signal: caller.signal });
  caller.abort('enough');
  expect(signal.reason).toBe('enough');
  // The caller has already aborted, so no event will come and the new signal must end at once.
  expect(boundSessionCheck({ ...check(), signal: caller.signal }).signal.aborted).toBe(true);
});
