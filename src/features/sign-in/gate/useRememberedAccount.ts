import { useCallback, useEffect, useRef, useState } from 'react';
import type { SessionCheck } from './gateEvaluation';
import {
  clearRememberedAccount,
  clearSignInPending,
  readRememberedAccount,
  readSignInPending,
  writeRememberedAccount,
  writeSignInPending,
} from './rememberedAccountStore';
import type { Account } from '@/api/auth/sessionRules';

type Remembered = { account: Account | null; signInPending: boolean };

const nobody: Remembered = { account: null, signInPending: false };

/** The account that a check confirmed last, kept in step with the session. */
export function useRememberedAccount(check: SessionCheck) {
  const { sessionAccount, validationPending, unavailable, dropped, rejected } = check;
  const [remembered, setRemembered] = useState(nobody);
  const [rememberedAccountPending, setPending] = useState(true);
  /** Rises with every change, so that a read that began before it is known to be late. */
  const changes = useRef(0);
  const change = useCallback((next: Remembered) => {
    changes.current += 1;
    setRemembered(next);
  }, []);

  useEffect(() => {
    if (rejected) return undefined;
    let shown = true;
    const since = changes.current;
    readRemembered()
      .then((read) => {
        if (shown && since === changes.current) setRemembered(read);
      })
      .catch(() => {})
      .finally(() => {
        if (shown) setPending(false);
      });
    return () => {
      shown = false;
    };
  }, [rejected]);

  useEffect(() => {
    // Whoever drops the session decides what is forgotten: a sign-out may still fail.
    if (validationPending || unavailable || dropped) return;
    const since = (changes.current += 1);
    const stored = sessionAccount
      ? Promise.all([writeRememberedAccount(sessionAccount), clearSignInPending()])
      : Promise.all([clearRememberedAccount(), clearSignInPending()]);
    stored
      .then(() => {
        if (since === changes.current) {
          setRemembered({ account: sessionAccount, signInPending: false });
        }
      })
      .catch(() => {});
  }, [sessionAccount, validationPending, unavailable, dropped]);

  const clear = useCallback(async () => {
    change(nobody);
    await Promise.all([clearRememberedAccount(), clearSignInPending()]);
  }, [change]);

  const markSignInPending = useCallback(async () => {
    change({ account: null, signInPending: true });
    await Promise.all([clearRememberedAccount(), writeSignInPending()]);
  }, [change]);

  return {
    rememberedAccount: remembered.account,
    rememberedAccountPending,
    signInPending: remembered.signInPending,
    clear,
    markSignInPending,
  };
}

/** While a sign-in waits for its first check, whoever was there before is not offered. */
async function readRemembered(): Promise<Remembered> {
  const [account, signInPending] = await Promise.all([
    readRememberedAccount(),
    readSignInPending().catch(() => false),
  ]);
  return signInPending ? { account: null, signInPending } : { account, signInPending };
}
