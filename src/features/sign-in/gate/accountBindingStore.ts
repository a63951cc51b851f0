/*
 * Ties the account on this device to the credential that is stored here, so that the account can
 * be named before the service has answered. A binding keeps a SHA-256 digest of the token instead
 * of the token itself, and a read hands boundNativeAccount the digest of the credential held now.
 * Writes and clears take turns in one queue; reads don't wait for it.
 */
import { CryptoDigestAlgorithm, digestStringAsync } from 'expo-crypto';
import { secureStorage } from '@/platform/secureStorage';
import { authClient, credentialNamespace, storedCookies } from '@/api/auth/authClient';
import { credentialOptions } from '@/api/auth/endpointStorage';
import {
  cookieBelongsToSession,
  nativeSessionToken,
  nativeSessionTokenFromStorage,
} from '@/api/auth/sessionCookie';
import {
  type AccountBinding,
  boundNativeAccount,
  createSerializedMutationQueue,
  type HeldBinding,
} from './accountBinding';
import type { Account, SessionRecord } from '@/api/auth/sessionRules';

const BINDING_KEY = 'vizez-auth-owner-binding-v1';
const place = { ...credentialOptions, keychainService: credentialNamespace };

const inTurn = createSerializedMutationQueue();

/** The stored session's cookie token, read at once. */
export function currentNativeSessionToken(): string | null {
  try {
    return nativeSessionTokenFromStorage(storedCookies(), Date.now());
  } catch {
    // A store that can't be read counts as no credential, since useAuthGate calls this while
    // rendering.
    return null;
  }
}

export async function readNativeAccountBinding(): Promise<HeldBinding | null> {
  const [credential, stored] = await Promise.all([
    currentCredential(),
    secureStorage.getItemAsync(BINDING_KEY, place),
  ]);
  const account = credential && boundNativeAccount(stored, credential.digest, Date.now());
  return account ? { account, token: credential.token } : null;
}

/** Answers with the token it was written for; with null while the credential isn't the session's. */
export function writeNativeAccountBinding(
  account: Account,
  session: SessionRecord,
): Promise<string | null> {
  return inTurn(async () => {
    const credential = await currentCredential();
    const sessionExpiresAt = new Date(session.expiresAt).getTime();
    // The comparison is negated on purpose: an unreadable date gives NaN, NaN > now is false, and
    // the session is refused like an expired one.
    if (!credential || !session.id || !(sessionExpiresAt > Date.now())) return null;
    // Otherwise the digest of one session's credential could be stored beside the account of
    // another.
    if (!cookieBelongsToSession(credential.token, session.token)) return null;
    const binding: AccountBinding = {
      version: 1,
      account,
      sessionId: session.id,
      sessionExpiresAt,
      tokenDigest: credential.digest,
    };
    await secureStorage.setItemAsync(BINDING_KEY, JSON.stringify(binding), place);
    return credential.token;
  });
}

export function clearNativeAccountBinding(): Promise<void> {
  return inTurn(async () => {
    // Overwritten first, so that a deletion that fails leaves an object without an account.
    await secureStorage.setItemAsync(BINDING_KEY, '{}', place);
    await secureStorage.deleteItemAsync(BINDING_KEY, place);
  });
}

async function currentCredential(): Promise<{ token: string; digest: string } | null> {
  const token = nativeSessionToken(authClient.getCookie());
  if (!token) return null;
  const digest = await digestStringAsync(CryptoDigestAlgorithm.SHA256, token);
  return { token, digest: digest.toLowerCase() };
}
