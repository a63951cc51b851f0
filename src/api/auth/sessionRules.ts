import { placeholderAccountName } from '@/domain';

/** Who a session, or what the device remembers of one, belongs to. */
export type Account = { id: string; name: string; vizezNumber?: string };

export type SessionUser = {
  ownerAccountId?: string | null;
  name: string;
  vizezNumber?: string | null;
  qaAccount?: boolean | null;
};

export type SessionRecord = { id: string; token: string; expiresAt: Date | string };

export type SessionData = {
  user: SessionUser;
  session: SessionRecord;
  /** Whose session it is; a user may have no account. */
  account: Account | null;
};

/** What the last check of the session said, and whether one runs. */
export type SessionState = {
  data: SessionData | null;
  isPending: boolean;
  isRefetching: boolean;
  error: { status?: number; message?: string } | null;
};

export type AppPlatform = 'android' | 'ios' | 'web';

/**
 * Whether what the device remembers may stand in for the session: "trusted" after a confirmed check,
 * "signed-in" while a new sign-in waits for its first, "replaced" once the session is gone.
 */
export type RememberedAccountTrust = 'trusted' | 'signed-in' | 'replaced';

export type GateScreen = 'loading' | 'account' | 'unreachable' | 'sign-in';

/** Checks a new sign-in may fail before the person is offered a way out. */
export const SIGN_IN_ATTEMPTS_BEFORE_ESCAPE = 3;

const firstRetryMs = 5000;
const longestRetryMs = 60_000;

/** A refusal holds until a check settles with a session. */
export function sessionStillDenied(wasDenied: boolean, session: SessionState): boolean {
  const { data, error, isPending, isRefetching } = session;
  if (error?.status === 401 || error?.status === 403) return true;
  return wasDenied && !(data && !error && !isPending && !isRefetching);
}

/** A failed check counts until the next one has an answer. */
export function sessionStillUnavailable(
  wasUnavailable: boolean,
  { error, isPending, isRefetching }: SessionState,
  denied: boolean,
): boolean {
  if (denied) return false;
  return error !== null || (wasUnavailable && (isPending || isRefetching));
}

export function sessionAnsweredSignedOut(session: SessionState): boolean {
  return !session.isPending && !session.isRefetching && !session.error && !session.data;
}

export function sessionValidationPending(
  platform: AppPlatform,
  isPending: boolean,
  isRefetching: boolean,
): boolean {
  return isPending || (isRefetching && platform !== 'web');
}

export function shouldConcealPendingNativeWorkspace(
  platform: AppPlatform,
  validationPending: boolean,
  hasBoundAccount = false,
): boolean {
  return platform !== 'web' && validationPending && !hasBoundAccount;
}

export function nextRememberedAccountTrust(
  trust: RememberedAccountTrust,
  check: { confirmed: boolean; rejected: boolean; signInPending: boolean },
): RememberedAccountTrust {
  if (check.confirmed) return 'trusted';
  if (trust !== 'trusted') return trust;
  if (check.signInPending) return 'signed-in';
  return check.rejected ? 'replaced' : 'trusted';
}

export type AccountSources = {
  /** Proven by a record beside the stored credential. */
  boundAccount: Account | null;
  sessionAccount: Account | null;
  rememberedAccount: Account | null;
  trust: RememberedAccountTrust;
  sessionUnavailable: boolean;
  concealPending: boolean;
  credentialPresent: boolean;
};

export function chooseVisibleAccount(sources: AccountSources): Account | null {
  const { sessionAccount, rememberedAccount, sessionUnavailable } = sources;
  const trusted = sources.trust === 'trusted' && sources.credentialPresent;
  const sessionHolds =
    !sessionUnavailable || (trusted && rememberedAccount?.id === sessionAccount?.id);
  const memoryServes = trusted && (sessionUnavailable || sources.concealPending);
  return (
    sources.boundAccount ??
    (sessionHolds ? sessionAccount : null) ??
    (memoryServes ? rememberedAccount : null)
  );
}

export type GateSituation = {
  platform: AppPlatform;
  account: Account | null;
  validationPending: boolean;
  sessionUnavailable: boolean;
  rememberedAccountPending: boolean;
  rejected: boolean;
  awaitingSignIn: boolean;
  failedChecks: number;
};

export function authGateScreen(situation: GateSituation): GateScreen {
  const { account, sessionUnavailable, rejected } = situation;
  if (situation.validationPending) {
    return account && situation.platform !== 'web' ? 'account' : 'loading';
  }
  if (situation.awaitingSignIn && sessionUnavailable && !rejected) {
    return situation.failedChecks >= SIGN_IN_ATTEMPTS_BEFORE_ESCAPE ? 'unreachable' : 'loading';
  }
  if (account) return 'account';
  return sessionUnavailable && situation.rememberedAccountPending && !rejected
    ? 'loading'
    : 'sign-in';
}

/** Half of the growing delay is fixed and half random, so that phones don't all ask at once. */
export function sessionRetryDelay(attempt: number, random: () => number = Math.random): number {
  const delay = Math.min(longestRetryMs, firstRetryMs * 2 ** attempt);
  return Math.round(delay / 2 + (random() * delay) / 2);
}

/** An account that was never named carries a placeholder, which nobody should be called by. */
export function withOwnName(account: Account): Account {
  return account.name.trim() === placeholderAccountName ? { ...account, name: '' } : account;
}

/** Drops the session at once, and takes it back when the service didn't let go of it. */
export async function revokeSessionWithRollback(
  revoke: () => Promise<{ error?: unknown }>,
  setDropped: (dropped: boolean) => void,
): Promise<void> {
  setDropped(true);
  try {
    const { error } = await revoke();
    if (error) throw error;
  } catch (error) {
    setDropped(false);
    throw error;
  }
}
