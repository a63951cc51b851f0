/*
 * Lists the ways to sign in and adapts them to what is known about Google and Apple. The provider
 * state comes from outside; the one thing remembered here is whether the user asked for a retry,
 * which tells a second check from the first. The first check shows an indicator alone, a failed
 * one a message with a retry, and a running retry keeps the message and swaps its button for the
 * indicator. Mobile number and the other ways stay available throughout, and `busy` turns the
 * buttons off together.
 */
import { useState } from 'react';
import { View } from 'react-native';
import { LiveView } from '@/platform/liveView';
import { Enter, Glyph, LoadingIndicator, T, useTokens } from '@/ui';
import { AppleWelcomeButton, GoogleSignInButton, SignInAction } from '../buttons';
import { SignInCapsule, SignInError, SignInTextAction } from '../kit';
import {
  orderedSocialProviders,
  socialProviderName,
  type SocialProvider,
  type SocialProviders,
} from '../../social';
import { SystemCallRecovery } from '../SystemCallRecovery';

export type WelcomeMethodsProps = {
  busy: boolean;
  error: string | null;
  /**
   * The provider whose sign-in is under way; its name is shown only if there is no error.
   */
  activeSocialProvider: SocialProvider | null;
  socialProviders: SocialProviders;
  onSocial: (provider: SocialProvider) => void;
  onVizez: () => void;
  onOtherWays: () => void;
};

/** The ways to sign in, at the foot of the welcome page. */
export function WelcomeMethods({
  busy,
  error,
  activeSocialProvider,
  socialProviders,
  onSocial,
  onVizez,
  onOtherWays,
}: WelcomeMethodsProps) {
  const { colors, touchTarget } = useTokens();
  // Never set back, so once the user has retried, each later loading counts as a retry.
  const [retried, setRetried] = useState(false);
  const { loading, unavailable, retry } = socialProviders;
  // Keeps the message up while a retry runs, even though `unavailable` may be false by then. When
  // loading ends without a failure, the message goes.
  const retrying = retried && loading;
  const checking = loading && !retried;
  // Where Google stands first, Apple steps back into a line of its own.
  const [first, second] = orderedSocialProviders(socialProviders, 'android');
  // The number is a capsule beside a provider or during the check, and becomes the main action
  // when there is no provider to lead. `second` is drawn as Apple without being looked at, which
  // holds only as long as Google comes first in the order. During the check, an empty box of
  // `touchTarget` height keeps room below the number.
  return (
    <View style={{ width: '100%', gap: 10 }}>
      <WelcomeStatus error={error} activeSocialProvider={activeSocialProvider} />
      {checking && <CheckingProviders />}
      {(unavailable || retrying) && (
        <ProvidersUnavailable
          busy={busy}
          retrying={retrying}
          onRetry={() => {
            // Without this, the loading that follows would pass for the first check and the
            // message would vanish.
            setRetried(true);
            retry();
          }}
        />
      )}
      {first === 'google' && (
        <GoogleSignInButton disabled={busy} onPress={() => onSocial('google')} />
      )}
      {first === 'apple' && (
        <AppleWelcomeButton disabled={busy} onPress={() => onSocial('apple')} />
      )}
      {first || checking ? (
        <SignInCapsule
          label="Use mobile number"
          leading={<Glyph name="mobile" size={20} color={colors.label} />}
          disabled={busy}
          onPress={onVizez}
        />
      ) : (
        <SignInAction label="Use mobile number" disabled={busy} onPress={onVizez} />
      )}
      {second && <AppleWelcomeButton quiet disabled={busy} onPress={() => onSocial('apple')} />}
      {checking && <View style={{ height: touchTarget }} />}
      <SignInTextAction label="Other ways to sign in" busy={busy} onPress={onOtherWays} />
      <SystemCallRecovery />
    </View>
  );
}

/** One line that keeps its place when there is nothing to say. */
function WelcomeStatus({
  error,
  activeSocialProvider,
}: Pick<WelcomeMethodsProps, 'error' | 'activeSocialProvider'>) {
  // An error wins over the provider's line. It is also the key, so a different message mounts anew
  // and enters again, while the same text stays as it is.
  return (
    <View style={{ minHeight: 20 }}>
      {error ? (
        <Enter key={error}>
          <SignInError>{error}</SignInError>
        </Enter>
      ) : (
        activeSocialProvider && (
          <T variant="footnote" color="labelSecondary" aria-live="polite">
            {`Continuing with ${socialProviderName(activeSocialProvider)}…`}
          </T>
        )
      )}
    </View>
  );
}

/**
 * Shared by the check and the failure, so the region is at least 56 high in both and the buttons
 * below move less when one replaces the other.
 */
const centredRegion = { minHeight: 56, alignItems: 'center', justifyContent: 'center' } as const;

function CheckingProviders() {
  return (
    <LiveView aria-live="polite" style={centredRegion}>
      <CheckingIndicator />
    </LiveView>
  );
}

/**
 * The label is what a screen reader has to go by, as the indicator shows no text.
 */
const CheckingIndicator = () => <LoadingIndicator size="small" label="Checking sign-in options" />;

function ProvidersUnavailable({
  busy,
  retrying,
  onRetry,
}: {
  busy: boolean;
  retrying: boolean;
  onRetry: () => void;
}) {
  const { touchTarget } = useTokens();
  // The sentence stays mounted during a retry and only what is under it changes. The indicator
  // then stands in a box of `touchTarget` height in the button's place.
  return (
    <LiveView aria-live="polite" style={centredRegion}>
      <T variant="bodyMedium" color="labelSecondary" align="center">
        Google and Apple sign-in couldn't load.
      </T>
      {retrying ? (
        <View style={{ height: touchTarget, justifyContent: 'center' }}>
          <CheckingIndicator />
        </View>
      ) : (
        <SignInTextAction
          label="Try again"
          accessibilityHint="Checks for Google and Apple sign-in again."
          busy={busy}
          onPress={onRetry}
        />
      )}
    </LiveView>
  );
}
