import { parsedObject } from '@/api/parsedObject';
import { pause } from '@/platform/pause';
import { parseRememberedAccount } from './rememberedAccount';
import type { Account } from '@/api/auth/sessionRules';

/**
 * A record beside the stored credential that ties the signed-in account to it, so that the account
 * can be shown before the service has answered.
 */
export type AccountBinding = {
  version: 1;
  account: Account;
  sessionId: string;
  sessionExpiresAt: number;
  /** Of the session's cookie token, in hexadecimal digits. */
  tokenDigest: string;
};

/** The account of a stored binding that was made for the credential of this digest. */
export function boundNativeAccount(
  stored: string | null | undefined,
  tokenDigest: string,
  now: number,
): Account | null {
  const { version, account, sessionId, sessionExpiresAt, ...binding } = parsedObject(stored) ?? {};
  const holds =
    /^[0-9a-f]{64}$/.test(tokenDigest) &&
    binding.tokenDigest === tokenDigest &&
    version === 1 &&
    typeof sessionId === 'string' &&
    sessionId !== '' &&
    Number.isFinite(sessionExpiresAt) &&
    (sessionExpiresAt as number) > now;
  return holds ? parseRememberedAccount(account) : null;
}

/** A bound account and the cookie token it was proven against. */
export type HeldBinding = { account: Account; token: string };

/** The bound account, as long as the credential and the session still agree with it. */
export function visibleBoundAccount(
  boundAccount: Account | null | undefined,
  boundToken: string | null | undefined,
  currentToken: string | null,
  sessionAccountId: string | undefined,
  enabled: boolean,
): Account | null {
  if (!enabled || !boundAccount || !boundToken || boundToken !== currentToken) return null;
  return sessionAccountId && sessionAccountId !== boundAccount.id ? null : boundAccount;
}

/** Bindings are written and cleared one after another, so that the last word holds. */
export { createTurns as createSerializedMutationQueue } from '@/domain';

const BINDING_ATTEMPTS = 3;
const firstWaitMs = 150;

/**
 * Writes a binding, trying again when the credential isn't stored yet. Answers with the token it was
 * written for, with null when it was refused every time, with nothing when it is no longer wanted.
 */
export async function persistBinding(
  write: () => Promise<string | null>,
  stillCurrent: () => boolean,
  wait: (ms: number) => Promise<void> = pause,
): Promise<string | null | undefined> {
  for (let attempt = 1; stillCurrent(); attempt += 1) {
    const token = await write();
    if (!stillCurrent()) return undefined;
    if (token) return token;
    if (attempt === BINDING_ATTEMPTS) return null;
    await wait(firstWaitMs * attempt);
  }
  return undefined;
}
