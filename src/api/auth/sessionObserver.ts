import { z } from 'zod';
import type { SessionData, SessionState } from './sessionRules';

/** The session as the service and the library write it; only here the number has their name. */
const SessionAnswer = z
  .object({
    user: z.object({
      ownerAccountId: z.string().nullish(),
      name: z.string(),
      phoneNumber: z.string().nullish(),
      qaAccount: z.boolean().nullish(),
    }),
    session: z.object({ id: z.string(), token: z.string(), expiresAt: z.date().or(z.string()) }),
  })
  .transform(({ user: { phoneNumber, ...user }, session }): SessionData => {
    const { ownerAccountId: id, name } = user;
    const vizezNumber = phoneNumber || undefined;
    const account = id ? { id, name, ...(vizezNumber && { vizezNumber }) } : null;
    return { user: { ...user, vizezNumber }, session, account };
  });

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
export function observeSession(atom: LibraryAtom): SessionObserver {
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
