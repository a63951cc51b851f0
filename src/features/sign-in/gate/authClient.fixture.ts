/*
 * Plays the service and the session observer for tests. `service` sets what the next checks are
 * answered, and `authClient.session` publishes the checking state and then that answer to its
 * listeners. Credentials go through secureStorage under the real cookie key, so code that reads
 * the storage finds them there. State lives in the module and carries over between tests unless it
 * is set anew.
 */
import { secureStorage } from '@/platform/secureStorage';
import { createNativeCredentialLifetime } from '@/api/auth/credentialLifetime';
import { COOKIE_KEY } from '@/api/auth/endpointStorage';
import { cookieHeader } from '@/api/auth/storedCookies';
import type { Account, SessionState } from '@/api/auth/sessionRules';

/** Stands in the place of the authentication client; tests say what the service answers. */
export const credentialNamespace = 'test';
export const nativeCredentialLifetime = createNativeCredentialLifetime();
export const forgetNativeSessionCopy = async () => {};

const place = { keychainService: credentialNamespace };
export const storedCookies = () => secureStorage.getItem(COOKIE_KEY, place);

const listeners = new Set<() => void>();
const settled = { data: null, isPending: false, isRefetching: false, error: null };
const unchecked: SessionState = { ...settled, isPending: true, isRefetching: true };
let state = unchecked;
/**
 * Until a test sets an answer, refetch publishes the state it has just marked as checking, so the
 * check stays open.
 */
let answer: () => SessionState = () => state;

const publish = (next: SessionState) => {
  // Set before the listeners run, because they read it back through getSnapshot.
  state = next;
  for (const listener of listeners) listener();
};

export const service = {
  /** As an app that was just started sees it. */
  begin: () => publish(unchecked),
  checking: () => publish({ ...state, isPending: !state.data, isRefetching: true, error: null }),
  /** What every check from now on is answered. */
  answers(account: Account | null) {
    // The account id doubles as session id and token, so storeCredential with the same id leaves
    // the token of this very session.
    const data = account && {
      user: { ownerAccountId: account.id, name: account.name },
      session: { id: account.id, token: account.id, expiresAt: new Date(Date.now() + 1e9) },
      account,
    };
    answer = () => ({ ...settled, data });
  },
  isDown() {
    // Data known before is kept, and each call makes a new Error, which the gate counts as a new
    // failure.
    answer = () => ({ ...state, isPending: false, isRefetching: false, error: new Error() });
  },
  /** The credential that a sign-in leaves on the device. */
  storeCredential(accountId: string) {
    const end = nativeCredentialLifetime.beginReplacement();
    const cookies = { 'vizez-app.session_token': { value: accountId } };
    secureStorage.setItem(COOKIE_KEY, JSON.stringify(cookies), place);
    return end;
  },
};

export const authClient = {
  session: {
    getSnapshot: () => state,
    subscribe(listener: () => void) {
      listeners.add(listener);
      return () => listeners.delete(listener);
    },
    async refetch() {
      service.checking();
      // Separates the checking state from the answer by one turn.
      await Promise.resolve();
      publish(answer());
    },
  },
  async getSession() {
    const { data, error } = answer();
    return { data: error ? null : data, error };
  },
  getCookie: () => cookieHeader(storedCookies()),
  signOut: async () => ({}),
};
