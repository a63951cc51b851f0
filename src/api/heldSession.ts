import { nativeCredentialLifetime } from './auth/authClient';

const storedNow = () => nativeCredentialLifetime.getSnapshot().version;

/**
 * Gives a test that holds for as long as the session stored now does, also once Android has ended the
 * app's view: what its owner had given by then still goes out, and never under another's session.
 */
export function heldSession(): () => boolean {
  const stored = storedNow();
  return () => storedNow() === stored;
}

/** The same for a request that is to leave only then: it throws the sentence. */
export function sessionGuard(sentence: string): () => void {
  const isHeld = heldSession();
  return () => {
    if (!isHeld()) throw new Error(sentence);
  };
}
