/*
 * Joins the session observer, the accounts stored on the device and the kept gate state into one
 * screen and one account. Each render reads the check, lets the binding and remembered hooks
 * follow it, and passes everything to evaluateGate; the state that comes back is stored for the
 * next render. Effects then tell the account ending who is shown or has left. Signing in, signing
 * out and choosing another account change the state first and ask the service afterwards, so the
 * screen doesn't wait for the network.
 */
import { useCallback, useEffect, useMemo, useState, useSyncExternalStore } from 'react';
import { answered } from '@/api/auth/answered';
import { authClient, forgetNativeSessionCopy } from '@/api/auth/authClient';
import { invalidateCallCapability } from '@/api/callCapability';
import { resetChannelUpdateState } from '@/api/channelUpdateState';
import { askedAgainWhenLost } from '@/api/lostAnswer';
import { onSessionOpened } from '@/api/sessionOpened';
import { onSessionUnauthorized } from '@/api/sessionUnauthorized';
import { currentNativeSessionToken } from './accountBindingStore';
import type { AuthenticatedAccount } from '@/api/auth/authenticatedAccount';
import { createDeviceAccountEnding, type ForgetAccount } from './deviceAccountEnding';
import { evaluateGate, firstGateState, type GateState, readSessionCheck } from './gateEvaluation';
import {
  type Account,
  type GateScreen,
  revokeSessionWithRollback,
  withOwnName,
} from '@/api/auth/sessionRules';
import { disposeVoice } from '@/voice';
import { useAccountReports } from './useAccountReports';
import { useNativeAccountBinding } from './useNativeAccountBinding';
import { usePersonalDisplayLifetime } from './usePersonalDisplayLifetime';
import { useRememberedAccount } from './useRememberedAccount';
import { checkQuietly, useSessionRenewal } from './useSessionRenewal';
import { useSessionRetry } from './useSessionRetry';

const { session: observer } = authClient;

/** The session and the account on screen: what is shown, and what a person can do about it. */
export function useAuthGate(forgetAccount: ForgetAccount) {
  const session = useSyncExternalStore(observer.subscribe, observer.getSnapshot);
  const [state, setState] = useState(firstGateState);
  /** Somebody comes or goes: until that is done, nobody's account is on screen. */
  const [changing, setChanging] = useState(false);
  // Made once for the life of the gate, because it holds the queue of wipes and reads the launch
  // record when created. A different forgetAccount on a later render is not taken up.
  const [ending] = useState(() => createDeviceAccountEnding(forgetAccount));
  const update = useCallback(
    (change: Partial<GateState>) => setState((known) => ({ ...known, ...change })),
    [],
  );

  const check = readSessionCheck(session, state);
  const { clear: clearBinding, ...binding } = useNativeAccountBinding(check);
  const { clear: clearRemembered, markSignInPending, ...remembered } = useRememberedAccount(check);
  const gate = evaluateGate(session, state, {
    ...binding,
    ...remembered,
    credentialPresent: currentNativeSessionToken() !== null,
  });
  // Setting state while rendering makes React render again at once. It comes to rest because
  // evaluateGate returns the same object when nothing has changed.
  if (gate.state !== state) setState(gate.state);

  const confirmed = check.settled && check.sessionAccount !== null;
  const { revoke: revokeDisplay, ...display } = usePersonalDisplayLifetime({
    accountId: gate.account?.id,
    sessionToken: session.data?.session.token,
    confirmed,
    rejected: check.rejected,
  });

  useSessionRetry(check, confirmed && !display.sessionMatches);
  useSessionRenewal(confirmed);
  useAccountReports(check, gate, session.data?.user);

  const shownId = gate.account?.id;
  useEffect(() => {
    if (shownId) ending.show(shownId);
  }, [ending, shownId]);
  useEffect(() => {
    // Without a sign-out to wait for, end() counts as signed out and the wipe can start.
    if (check.ended) void ending.end();
  }, [ending, check.ended]);
  useEffect(() => {
    if (check.denied) forgetNativeSessionCopy().catch(() => {});
  }, [check.denied]);

  /** Everything on the device that would bring the account back without asking the service. */
  const forgetSession = useCallback(
    () => Promise.allSettled([clearRemembered(), clearBinding(), forgetNativeSessionCopy()]),
    [clearRemembered, clearBinding],
  );

  // A service that restarts may refuse a good session once, so the session itself is asked for.
  useEffect(() => onSessionUnauthorized(() => void checkQuietly().catch(observer.refetch)), []);

  const onAuthenticated = useCallback(async () => {
    setChanging(true);
    try {
      revokeDisplay();
      // A new sign-in starts its own count: with 2 failures left over, its first failed check
      // would be the third and show 'unreachable'.
      update({ failedChecks: 0, trust: 'signed-in' });
      // The mark only matters after a relaunch, so failing to store it doesn't stop the sign-in.
      await markSignInPending().catch(() => {});
      await observer.refetch();
      // Lifted only after the check has returned. Until then the old session data stays rejected
      // and can't pass for the new sign-in.
      update({ dropped: false, denied: false });
    } finally {
      setChanging(false);
    }
  }, [update, revokeDisplay, markSignInPending]);

  useEffect(() => onSessionOpened(() => void onAuthenticated()), [onAuthenticated]);

  const signOut = useCallback(async () => {
    setChanging(true);
    try {
      resetChannelUpdateState();
      revokeDisplay();
      invalidateCallCapability();
      // Not waited for, so a slow or failing store doesn't hold up the sign-out.
      clearBinding().catch(() => {});
      // Whoever could sign out was trusted, and is again when the service kept the session.
      const revoked = revokeSessionWithRollback(authClient.signOut, (dropped) =>
        update(dropped ? { dropped } : { dropped, trust: 'trusted' }),
      );
      // Called before the sign-out is awaited, so the account on screen is claimed now, while the
      // wipe itself waits for `revoked`. If that fails, end() resolves without wiping, and the
      // next line throws before the remembered account is cleared.
      const wiped = ending.end(revoked);
      await revoked;
      await wiped;
      await clearRemembered().catch(() => {});
      await observer.refetch();
    } catch (error) {
      // The service is asked again what holds now, without keeping the error from the caller.
      void observer.refetch();
      throw error;
    } finally {
      setChanging(false);
    }
  }, [ending, update, revokeDisplay, clearBinding, clearRemembered]);

  const chooseDifferentAccount = useCallback(async () => {
    revokeDisplay();
    invalidateCallCapability();
    // Not rolled back when the service can't be reached, unlike in signOut.
    update({ dropped: true });
    // The account is gone from here, though the service may not hear of it.
    void disposeVoice();
    const revoked = authClient.leave().then(answered);
    // Each part runs to its end whatever the others do. Offline, `revoked` fails and the stored
    // session is still forgotten, but the account's data stays until the ending next has reason to
    // wipe it, such as another account being shown.
    await Promise.allSettled([revoked, forgetSession(), ending.end(revoked)]);
  }, [ending, update, revokeDisplay, forgetSession]);

  // A confirmed session is not enough: the display has to belong to the same session too.
  const serverAuthorized = confirmed && display.sessionMatches;
  const sessionUnavailable = check.unavailable;
  const personalDisplayPermit = display.permit;
  const account = useUnchangedAccount(gate.account);
  const authenticated = useMemo<AuthenticatedAccount | null>(
    () =>
      account && {
        account,
        serverAuthorized,
        sessionUnavailable,
        personalDisplayPermit,
        signOut,
        signOutOtherDevices,
      },
    [account, serverAuthorized, sessionUnavailable, personalDisplayPermit, signOut],
  );

  // While somebody comes or goes, every screen gives way to loading; a credential change on its
  // own hides only the account screen.
  const hidden = changing || (gate.screen === 'account' && display.credentialChanging);
  return {
    screen: (hidden ? 'loading' : gate.screen) satisfies GateScreen,
    authenticated,
    concealed: gate.concealed,
    checking: session.isRefetching,
    onAuthenticated,
    chooseDifferentAccount,
  };
}

/**
 * Stands outside the hook, so its identity never changes and the memo needn't list it.
 */
async function signOutOtherDevices(): Promise<void> {
  await askedAgainWhenLost(async () => answered(await authClient.revokeOtherSessions()));
}

/** The same account from another source is still the same object to everybody who holds it. */
function useUnchangedAccount(account: Account | null): Account | null {
  const { id, name = '', vizezNumber } = account ?? {};
  // Compares the values and not the object, so an account that moves from remembered to confirmed
  // with equal fields doesn't renew `authenticated`. An empty vizezNumber is left out.
  return useMemo(
    () => (id ? withOwnName({ id, name, ...(vizezNumber && { vizezNumber }) }) : null),
    [id, name, vizezNumber],
  );
}
