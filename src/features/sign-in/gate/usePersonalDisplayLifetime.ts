import { useLayoutEffect, useState, useSyncExternalStore } from 'react';
import { authClient, nativeCredentialLifetime } from '@/api/auth/authClient';
import { cookieBelongsToSession } from '@/api/auth/sessionCookie';
import { currentNativeSessionToken } from './accountBindingStore';
import {
  createPersonalDisplayLifetime,
  type PersonalDisplayPermit,
} from '@/api/auth/personalDisplayLifetime';
import {
  sessionAnsweredSignedOut,
  sessionStillDenied,
  type SessionState,
} from '@/api/auth/sessionRules';

type ShownSession = {
  accountId: string | undefined;
  sessionToken: string | undefined;
  /** A check has settled with an account. */
  confirmed: boolean;
  rejected: boolean;
};

/** Keeps the permit to show personal data in step with the session and the stored credential. */
export function usePersonalDisplayLifetime(shown: ShownSession) {
  const { accountId, sessionToken, confirmed, rejected } = shown;
  const credential = useSyncExternalStore(
    nativeCredentialLifetime.subscribe,
    nativeCredentialLifetime.getSnapshot,
  );
  const [lifetime] = useState(() =>
    createPersonalDisplayLifetime({
      revision: nativeCredentialLifetime.getSnapshot,
      credential: currentNativeSessionToken,
    }),
  );
  const permit = useSyncExternalStore(lifetime.subscribe, lifetime.getSnapshot);

  useLayoutEffect(() => {
    const stopped = [
      authClient.session.subscribe(() => {
        const known = lifetime.getSnapshot();
        if (known && sessionEndsPermit(authClient.session.getSnapshot(), known)) lifetime.revoke();
      }),
      lifetime.revoke,
    ];
    return () => stopped.forEach((stop) => stop());
  }, [lifetime]);

  const storedToken = currentNativeSessionToken();
  const sessionMatches = storedToken !== null && cookieBelongsToSession(storedToken, sessionToken);
  const { version, writing } = credential;
  useLayoutEffect(() => {
    if (rejected || !accountId) lifetime.revoke();
    else if (confirmed && sessionMatches && storedToken && !writing) {
      lifetime.grant(accountId, storedToken, version);
    }
  }, [lifetime, accountId, confirmed, rejected, sessionMatches, storedToken, version, writing]);

  return {
    permit,
    revoke: lifetime.revoke,
    /** Another credential is on its way, so nothing of the account may be on screen. */
    credentialChanging: writing || (!!sessionToken && !sessionMatches && !rejected),
    sessionMatches,
  };
}

/** Whether the service named somebody else, or nobody. A check that runs or failed says neither. */
function sessionEndsPermit(session: SessionState, permit: PersonalDisplayPermit): boolean {
  if (sessionStillDenied(false, session) || sessionAnsweredSignedOut(session)) return true;
  return !!session.data && session.data.user.ownerAccountId !== permit.ownerAccountId;
}
