/*
 * Keeps the remembered account and the mark of an unconfirmed sign-in in the workspace cache. Both
 * keys end in the credential namespace, so one namespace doesn't read the entries of another. The
 * two entries are written and cleared separately, and clearing one leaves the other.
 */
import { workspaceCacheStore } from '@/data';
import { credentialNamespace } from '@/api/auth/authClient';
import { parsedObject } from '@/api/parsedObject';
import { parseRememberedAccount } from './rememberedAccount';
import type { Account } from '@/api/auth/sessionRules';

/** The account that a check confirmed last, and whether a sign-in still waits for its first check. */
const ACCOUNT_KEY = `vizez-remembered-account-v1:${credentialNamespace}`;
const SIGN_IN_PENDING_KEY = `vizez-sign-in-pending-v1:${credentialNamespace}`;

export async function readRememberedAccount(): Promise<Account | null> {
  const stored = await workspaceCacheStore.getItem(ACCOUNT_KEY);
  if (stored === null) return null;
  const account = parseRememberedAccount(parsedObject(stored));
  // An entry that doesn't parse is removed, so later reads find nothing instead of failing on it
  // again.
  if (!account) await workspaceCacheStore.removeItem(ACCOUNT_KEY);
  return account;
}

export function writeRememberedAccount(account: Account): Promise<void> {
  return workspaceCacheStore.setItem(ACCOUNT_KEY, JSON.stringify(account));
}

export function clearRememberedAccount(): Promise<void> {
  return workspaceCacheStore.removeItem(ACCOUNT_KEY);
}

export async function readSignInPending(): Promise<boolean> {
  // Only the exact mark counts; a missing entry or other text means no sign-in is waiting.
  return (await workspaceCacheStore.getItem(SIGN_IN_PENDING_KEY)) === '1';
}

export function writeSignInPending(): Promise<void> {
  return workspaceCacheStore.setItem(SIGN_IN_PENDING_KEY, '1');
}

export function clearSignInPending(): Promise<void> {
  return workspaceCacheStore.removeItem(SIGN_IN_PENDING_KEY);
}
