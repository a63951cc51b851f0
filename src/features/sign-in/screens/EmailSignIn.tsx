/*
 * Shows the email and password form and sends it through one function, whether the button or the
 * keyboard starts it. That function checks the input first, then runs the request and
 * `onAuthenticated` as one operation, during which the fields, the way back and the button are
 * locked. A failure of either shows an error, keeps what was typed and returns the focus to the
 * password.
 */
import { useEffect, useRef, useState } from 'react';
import { View, type TextInput } from 'react-native';
import { haptics } from '@/platform/haptics';
import { useOneAtATime } from '@/state';
import { observeOperation, track } from '@/telemetry';
import { Glyph, RoundButton, useTokens } from '@/ui';
import { answered } from '@/api/auth/answered';
import { authClient } from '@/api/auth/authClient';
import { passwordSignInError, passwordSignInProblem } from '@/api/auth/signInRules';
import { SignInAction } from './buttons';
import { SignInFieldGroup, SignInStep, SignInSupportingText, SignInTextField } from './kit';
import type { OnAuthenticated } from './signInFlow';
import { focusNextFrame } from './steps/focusNextFrame';

export type EmailSignInProps = {
  onAuthenticated: OnAuthenticated;
  onBack: () => void;
  /** The address, where the owner keeps it for the next visit. */
  email?: string;
  /**
   * Gets the text exactly as typed, spaces included.
   */
  onEmailChange?: (email: string) => void;
  /**
   * Also called with false when the form goes away, so an owner that locks itself while busy isn't
   * left locked.
   */
  onBusyChange?: (busy: boolean) => void;
};

/** The way in for accounts that were set up for app review or testing. */
export function EmailSignIn({
  onAuthenticated,
  onBack,
  email: ownersEmail,
  onEmailChange,
  onBusyChange,
}: EmailSignInProps) {
  const { space } = useTokens();
  const [ownEmail, setOwnEmail] = useState('');
  // A given address wins even when it is empty, since `??` passes over only null and undefined.
  // Without one, the form keeps its own.
  const email = ownersEmail ?? ownEmail;
  const [password, setPassword] = useState('');
  const [visible, setVisible] = useState(false);
  const { busy, run } = useOneAtATime();
  const [error, setError] = useState<string | null>(null);
  // A count rather than a flag: a second failure in a row changes it too, so the focus effect runs
  // again.
  const [failures, setFailures] = useState(0);
  const passwordField = useRef<TextInput>(null);

  useEffect(() => track('vizez_onboarding_step', { step: 'enter_email_password' }), []);
  useEffect(() => {
    onBusyChange?.(busy);
    return () => onBusyChange?.(false);
  }, [busy, onBusyChange]);
  // Zero is skipped, so on arrival the focus stays with the email field, which has `autoFocus`.
  useEffect(() => (failures > 0 ? focusNextFrame(passwordField) : undefined), [failures]);

  const signIn = async () => {
    // The keyboard's submit key bypasses the disabled button, so the guard is needed here as well.
    // `busy` is the value of the last render; a second press before the next one is left to `run`.
    if (busy) return;
    const problem = passwordSignInProblem(email, password);
    // Set even when there is no problem, which removes the previous error before a new try.
    setError(problem);
    if (problem) return haptics.reject();
    await run(async () => {
      haptics.select();
      try {
        // A refusal comes back as a result with an `error`, and `answered` turns it into a throw
        // for the catch below. Only the address is trimmed, because spaces may belong to a
        // password: ` no ` is sent as ` no `.
        await observeOperation('sign_in_password', async () =>
          answered(await authClient.signIn.email({ email: email.trim(), password })),
        );
        // Awaited inside the same run, so the form stays busy until the caller is done, and a
        // failure there is shown like a refused sign-in.
        await onAuthenticated();
        haptics.confirm();
      } catch (failure) {
        haptics.reject();
        setError(passwordSignInError(failure));
        setFailures((count) => count + 1);
      }
    });
  };

  return (
    <SignInStep
      title="Sign in with email"
      summary="Use the email and password you were given for app review or testing."
      onBack={onBack}
      backDisabled={busy}
      error={error}
      action={
        <SignInAction
          label={busy ? 'Signing in…' : 'Sign in'}
          loading={busy}
          disabled={!busy && (!email.trim() || !password)}
          onPress={() => void signIn()}
        />
      }
    >
      <SignInFieldGroup>
        <SignInTextField
          label="Email"
          placeholder="name@example.com"
          autoComplete="username"
          importantForAutofill="yes"
          autoCapitalize="none"
          autoCorrect={false}
          autoFocus
          inputMode="email"
          returnKeyType="next"
          submitBehavior="submit"
          editable={!busy}
          invalid={error !== null}
          value={email}
          onChangeText={(text) => {
            setOwnEmail(text);
            onEmailChange?.(text);
          }}
          onSubmitEditing={() => passwordField.current?.focus()}
        />
        <View style={{ gap: space.xs }}>
          <SignInTextField
            inputRef={passwordField}
            label="Password"
            autoComplete="current-password"
            importantForAutofill="yes"
            autoCapitalize="none"
            autoCorrect={false}
            secureTextEntry={!visible}
            returnKeyType="go"
            editable={!busy}
            invalid={error !== null}
            value={password}
            onChangeText={setPassword}
            onSubmitEditing={() => void signIn()}
            trailing={
              <RevealToggle visible={visible} busy={busy} onToggle={() => setVisible(!visible)} />
            }
          />
          <SignInSupportingText error={error} />
        </View>
      </SignInFieldGroup>
    </SignInStep>
  );
}

/**
 * The label names what a press will do, the glyph what holds now: while the password is hidden
 * they are "Show password" and `visibility_off`.
 */
function RevealToggle({
  visible,
  busy,
  onToggle,
}: {
  visible: boolean;
  busy: boolean;
  onToggle: () => void;
}) {
  const { colors } = useTokens();
  return (
    <RoundButton
      label={visible ? 'Hide password' : 'Show password'}
      disabled={busy}
      onPress={onToggle}
    >
      <Glyph
        name={visible ? 'visibility' : 'visibility_off'}
        size={24}
        color={colors.labelSecondary}
      />
    </RoundButton>
  );
}
