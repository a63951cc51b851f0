import { createContext, useContext } from 'react';
import type { PersonalDisplayPermit } from './personalDisplayLifetime';
import type { Account } from './sessionRules';

/** The account on screen, and the right to act for it. */
export type AuthenticatedAccount = {
  account: Account;
  /** The service has confirmed the session, and the stored credential belongs to it. */
  serverAuthorized: boolean;
  /** The session could not be checked, so nothing else has tried the service yet. */
  sessionUnavailable?: boolean;
  personalDisplayPermit: PersonalDisplayPermit | null;
  /** Fails when the service didn't end the session; the account then stays. */
  signOut(): Promise<void>;
  signOutOtherDevices(): Promise<void>;
};

export const AuthenticatedAccountContext = createContext<AuthenticatedAccount | null>(null);

/** Exists below the gate alone, so that nothing is drawn without an account. */
export function useAuthenticatedAccount(): AuthenticatedAccount {
  const account = useContext(AuthenticatedAccountContext);
  if (!account) throw new Error('AuthGate is required');
  return account;
}
