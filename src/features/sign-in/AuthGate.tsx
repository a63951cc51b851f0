/*
 * Chooses what stands on screen from the state that `useAuthGate` works out: loading, unreachable,
 * sign-in or the account's own content. Only the last one renders the children, inside the context
 * that gives them the account.
 */
import type { PropsWithChildren } from 'react';
import { authClient } from '@/api/auth/authClient';
import { AccountContent } from './gate/AccountContent';
import { AccountUnreachable } from './gate/AccountUnreachable';
import { AuthenticatedAccountContext } from '@/api/auth/authenticatedAccount';
import type { ForgetAccount } from './gate/deviceAccountEnding';
import { LoadingAccount } from './gate/LoadingAccount';
import { useAuthGate } from './gate/useAuthGate';
import { VizezSignIn } from './screens';

/** Stands before the signed-in app: nothing inside exists without an account. */
export function AuthGate({
  forgetAccount,
  children,
}: PropsWithChildren<{ forgetAccount: ForgetAccount }>) {
  const gate = useAuthGate(forgetAccount);
  if (gate.screen === 'loading') return <LoadingAccount />;
  if (gate.screen === 'unreachable') {
    return (
      <AccountUnreachable
        checking={gate.checking}
        onRetry={authClient.session.refetch}
        onUseDifferentAccount={gate.chooseDifferentAccount}
      />
    );
  }
  // The second condition also narrows the type, so the context below can't receive an empty
  // account.
  if (gate.screen === 'sign-in' || !gate.authenticated) {
    return <VizezSignIn onAuthenticated={gate.onAuthenticated} />;
  }
  // Concealing is passed down instead of returning early, so the children stay mounted through it.
  return (
    <AuthenticatedAccountContext value={gate.authenticated}>
      <AccountContent conceal={gate.concealed}>{children}</AccountContent>
    </AuthenticatedAccountContext>
  );
}
