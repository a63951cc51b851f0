/*
 * Works out the next state of a connected Google account without storing anything: each function
 * takes the present account and returns the one to save, or throws a `GoogleAccountError`. The
 * generation rises by one with each new state, and sync states carry the generation they belong
 * to.
 */
import { taggedError } from '../../base/taggedError';
import type { GoogleAccount } from './googleAccountRecords';

export class GoogleAccountError extends taggedError('GoogleAccountError')<{
  reason:
    | 'missing'
    | 'scope'
    | 'reconnect'
    | 'revoked'
    | 'unavailable'
    | 'not-configured'
    | 'config'
    | 'invalid'
    | 'identity'
    | 'conflict'
    | 'quota';
  /** The wait that Google asked for. */
  retryAfterMs?: number;
}> {}

const maximumAccounts = 8;

/**
 * Takes the number of accounts before the new one is added.
 */
export function googleConnectAdmission(connectedAccounts: number): void {
  if (connectedAccounts >= maximumAccounts) throw new GoogleAccountError({ reason: 'conflict' });
}

/** The account that a grant makes or renews. Once disconnected, it may go to another identity. */
export function googleAccountFromGrant(
  grant: Pick<GoogleAccount, 'id' | 'ownerId' | 'subject' | 'email' | 'scopes'> & {
    now: number;
    previous?: GoogleAccount;
  },
): GoogleAccount {
  const { id, ownerId, subject, email, scopes, now, previous } = grant;
  // A renewal must keep the owner and the account id. The subject may differ only once
  // `disconnectedAt` is set, because disconnecting has replaced it with a `deleted:` marker that
  // no longer tells whose it was.
  if (
    previous &&
    (previous.ownerId !== ownerId ||
      previous.id !== id ||
      (previous.disconnectedAt === undefined && previous.subject !== subject))
  ) {
    throw new GoogleAccountError({ reason: 'identity' });
  }
  // Built field by field and not spread from `previous`, so an old `disconnectedAt` does not
  // survive a renewal.
  return {
    id,
    ownerId,
    subject,
    email,
    scopes,
    generation: (previous?.generation ?? 0) + 1,
    createdAt: previous?.createdAt ?? now,
    status: 'syncing',
  };
}

export function googleAccountReconnectState(
  ownerId: string,
  account: GoogleAccount,
): GoogleAccount {
  requireOwner(ownerId, account);
  // A disconnected account has lost its identity and scopes, so it comes back through a new grant,
  // not through this state.
  if (account.disconnectedAt !== undefined) throw new GoogleAccountError({ reason: 'revoked' });
  return { ...account, generation: account.generation + 1, status: 'reconnect-needed' };
}

/** Ends the connection and forgets whose it was. */
export function googleAccountDisconnectState(
  ownerId: string,
  account: GoogleAccount,
  now: number,
): GoogleAccount {
  requireOwner(ownerId, account);
  // A repeat returns the same object, which keeps the first time and generation.
  if (account.disconnectedAt !== undefined) return account;
  return {
    ...account,
    generation: account.generation + 1,
    disconnectedAt: now,
    status: 'error',
    email: 'Disconnected Google account',
    subject: `deleted:${account.id}`,
    scopes: [],
  };
}

function requireOwner(ownerId: string, account: GoogleAccount): void {
  if (account.ownerId !== ownerId) throw new GoogleAccountError({ reason: 'identity' });
}
