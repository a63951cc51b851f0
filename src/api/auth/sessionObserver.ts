import { SessionAnswer } from './sessionAnswer';
import type { SessionData, SessionState } from './sessionRules';

/** An answer that makes no sense is a failed check. Taking it for "signed out" would wipe the account. */
export function readSessionAnswer(answer: unknown): SessionData | null {
  return answer === null || answer === undefined ? null : SessionAnswer.parse(answer);
}

type LibraryState = {
  data: unknown;
  error: SessionState['error'];
  isPending: boolean;
  isRefetching: boolean;
  refetch: () => Promise<void>;
};

/** The library's atom, whose `value` is read without waking it. */
type LibraryAtom = { value: LibraryState; listen(listener: () => void): () => void };

export type SessionObserver = {
  getSnapshot(): SessionState;
  subscribe(onChange: () => void): () => void;
  /** Checks the session now; resolves when the check has an answer or has failed. */
  refetch(): Promise<void>;
};

/** What the library knows of the session, in the app's words. An unchanged session stays the same object. */
export function observeSession(atom: LibraryAtom | undefined): SessionObserver {
  // The library doesn't promise it, and without it nothing would end a refused session's permit.
  if (!atom) throw new Error('Personal display requires the auth session observer');
  let seen = atom.value;
  let state = read(seen, null);
  const getSnapshot = () => {
    if (atom.value !== seen) {
      seen = atom.value;
      state = read(seen, state.data);
    }
    return state;
  };
  return {
    getSnapshot,
    subscribe: (onChange) => atom.listen(() => onChange()),
    refetch: () => atom.value.refetch(),
  };
}

function read(state: LibraryState, known: SessionData | null): SessionState {
  const { isPending, isRefetching, error } = state;
  try {
    const data = readSessionAnswer(state.data);
    const same = JSON.stringify(data) === JSON.stringify(known);
    return { data: same ? known : data, isPending, isRefetching, error };
  } catch (invalid) {
    // The answer stays with the library while the next check runs, which has not failed yet.
    const failure = isRefetching ? error : (error ?? (invalid as Error));
    return { data: known, isPending, isRefetching, error: failure };
  }
}
