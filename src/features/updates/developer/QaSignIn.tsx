/*
 * Exchanges a typed one-time grant for a session. The button is enabled only when the trimmed text
 * has the form of a grant; `redeem` then posts it, confirms that a session can be read and
 * announces it. A failure at any of these steps shows the same refusal.
 */
import { useState } from 'react';
import { authClient, sessionOpened } from '@/api';
import { Button, OutlinedTextField, T } from '@/ui';
import { requireDeveloperAccess } from './developerAccess';

/** 32 bytes in base64url. */
const grantForm = /^[\w-]{43}$/;

async function redeem(grant: string): Promise<void> {
  await requireDeveloperAccess();
  const { error } = await authClient.request('/qa/redeem', { method: 'POST', body: { grant } });
  if (error || !(await authClient.getSession()).data)
    throw new Error('The grant opened no session.');
  // Comes last, so that the app hears of a session only once `getSession` has returned one.
  sessionOpened();
}

export function QaSignIn() {
  const [typed, setTyped] = useState('');
  const [busy, setBusy] = useState(false);
  const [message, setMessage] = useState('');
  const signIn = async () => {
    setBusy(true);
    setMessage('');
    // Both outcomes become text, so the lines below run after a refusal too and the form doesn't
    // stay busy.
    const outcome = await redeem(typed.trim()).then(
      () => 'Signed in to the leased QA account.',
      () => 'QA sign-in grant refused. Request a fresh grant from the controller.',
    );
    setMessage(outcome);
    // Cleared either way, as the message after a refusal asks for a fresh grant.
    setTyped('');
    setBusy(false);
  };
  return (
    <>
      <T variant="bodyMedium" color="labelSecondary">
        Enter the one-time grant from your QA controller. Sign-in ends when the lease ends.
      </T>
      <OutlinedTextField
        aria-label="QA sign-in grant"
        placeholder="One-time sign-in grant"
        secureTextEntry
        autoCapitalize="none"
        autoCorrect={false}
        value={typed}
        onChangeText={setTyped}
      />
      <Button
        fill
        label="Sign in to QA account"
        disabled={busy || !grantForm.test(typed.trim())}
        onPress={signIn}
      />
      {message ? (
        <T variant="bodyMedium" role="alert">
          {message}
        </T>
      ) : null}
    </>
  );
}
