/*
 * Without an atom to follow, observeSession throws instead of returning an observer.
 */
import { observeSession } from './sessionObserver';

test('a library that offers no session to follow stops the set-up', () => {
  expect(() => observeSession(undefined)).toThrow(
    'Personal display requires the auth session observer',
  );
});
