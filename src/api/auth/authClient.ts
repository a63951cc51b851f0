import { createAuthClient, kOnlineManager } from 'better-auth/client';
import { phoneNumberClient } from 'better-auth/client/plugins';
import { randomUUID } from 'expo-crypto';
import { secureStorage } from '@/platform/secureStorage';
import { appIdentity } from '@/platform/appIdentity';
import { telemetryHeaders } from '@/telemetry';
import { apiBaseUrl } from '../apiBaseUrl';
import { createNativeCredentialLifetime } from './credentialLifetime';
import { safelyPrepareNativeCredentialStorage } from './credentialMigration';
import {
  COOKIE_KEY,
  credentialOptions,
  endpointBoundCredentialStorage,
  endpointStorageService,
  SESSION_COPY_KEY,
} from './endpointStorage';
import { mobileSession } from './mobileSession';
import { boundSessionCheck, endSessionCheck } from './sessionCheck';
import { nativeSessionTokenFromStorage } from './sessionCookie';
import { observeSession, readSessionAnswer } from './sessionObserver';
import { cookieHeader } from './storedCookies';
import { wholeAnswerFetch } from './wholeAnswerFetch';

const baseUrl = apiBaseUrl();

/** Where this service address keeps its secrets. */
export const credentialNamespace = endpointStorageService(baseUrl);

// Before anything below reads a credential; the deletions go on by themselves.
void safelyPrepareNativeCredentialStorage(secureStorage, credentialNamespace, credentialOptions);

export const nativeCredentialLifetime = createNativeCredentialLifetime();

const storage = endpointBoundCredentialStorage(
  secureStorage,
  credentialNamespace,
  credentialOptions,
  (before, after) => {
    const now = Date.now();
    const changed =
      nativeSessionTokenFromStorage(before, now) !== nativeSessionTokenFromStorage(after, now);
    return changed ? nativeCredentialLifetime.beginReplacement() : undefined;
  },
);

// The gate decides when the session is checked again. Left to itself the library would also do so
// when the browser comes online, and take a half-typed number off the sign-in screen.
const neverOnlineAgain = {
  isOnline: true,
  setOnline: () => {},
  subscribe: () => () => {},
  setup: () => () => {},
};
Object.assign(globalThis, { [kOnlineManager]: neverOnlineAgain });

const library = createAuthClient({
  baseURL: `${baseUrl}/api/auth`,
  disableDefaultFetchPlugins: true,
  sessionOptions: { refetchOnWindowFocus: false },
  fetchOptions: {
    customFetchImpl: wholeAnswerFetch,
    // Only a written "null" says that nobody is signed in: no other empty answer passes for it.
    jsonParser: (text) => (text.trim() === 'null' ? null : (text && JSON.parse(text)) || {}),
    onRequest: (request) => {
      for (const [name, value] of Object.entries(telemetryHeaders(randomUUID()))) {
        request.headers.set(name, value);
      }
      return boundSessionCheck(request);
    },
    onSuccess: ({ request }) => endSessionCheck(request),
    onError: ({ request }) => endSessionCheck(request),
  },
  plugins: [phoneNumberClient(), mobileSession(storage, appIdentity.scheme)],
});

/** The session's cookies as the device keeps them. */
export const storedCookies = (): string | null => storage.getItem(COOKIE_KEY);

/** The gate checks the session itself after these; a second check would cut off its own. */
const quietly = { fetchOptions: { disableSignal: true } };

/**
 * The one client of the authentication API. Operations answer `{ data, error }`, with `status`, and
 * `message` and `code` where the service gives them; without a connection they fail.
 */
export const authClient = {
  session: observeSession(library.$store.atoms.session),

  /** The Cookie header of a signed-in request; empty when there is no session. */
  getCookie: () => cookieHeader(storedCookies()),

  async getSession() {
    const { data, error } = await library.getSession({ query: { disableCookieCache: true } });
    return { data: error ? null : readSessionAnswer(data), error };
  },

  phoneNumber: {
    sendOtp: ({ vizezNumber }: { vizezNumber: string }) =>
      library.phoneNumber.sendOtp({ phoneNumber: vizezNumber }),
    verify: ({ vizezNumber, code }: { vizezNumber: string; code: string }) =>
      library.phoneNumber.verify({ phoneNumber: vizezNumber, code, ...quietly }),
  },

  signIn: {
    email: (person: { email: string; password: string }) =>
      library.signIn.email({ ...person, ...quietly }),
    social: (visit: Parameters<typeof library.signIn.social>[0]) => library.signIn.social(visit),
  },

  linkSocial: library.linkSocial,
  listAccounts: library.listAccounts,
  signOut: () => library.signOut(quietly),

  /** Signs out whether or not the service can be reached: the device forgets its credential first. */
  async leave() {
    const headers = { Cookie: authClient.getCookie() };
    storage.setItem(COOKIE_KEY, '{}');
    return library.signOut({ fetchOptions: { ...quietly.fetchOptions, headers } });
  },

  revokeOtherSessions: () => library.revokeOtherSessions(quietly),

  /** A request to one path of the authentication API. */
  request: library.$fetch,
};

/** Drops the copy of the session that the device may hold; the credential stays. */
export async function forgetNativeSessionCopy(): Promise<void> {
  await storage.setItemAsync(SESSION_COPY_KEY, '{}');
}
