// No screen places the sign-in on one page: it is asked step by step.

import { View } from 'react-native';
import { LoadingIndicator, T, useTokens } from '@/ui';
import { AppleSignInButton, GoogleSignInButton, SignInAction } from '../buttons';
import { SignInTextAction } from '../kit';
import { orderedSocialProviders, type SocialProvider, type SocialProviders } from '../../social';

export type SignInMethodChoicesProps = {
  socialProviders: SocialProviders;
  /**
   * Disables every way to sign in at once; the retry button of the notice stays usable.
   */
  busy: boolean;
  /** Offers e-mail and password, for test accounts. */
  qaSignIn: boolean;
  onSocial: (provider: SocialProvider) => void;
  onVizez: () => void;
  onEmail: () => void;
};

/**
 * Lists the social providers first, then the mobile number, then e-mail for testers. The upper
 * block also shows while providers load or have failed to, and its minimum height of 160 softens
 * the jump when the buttons arrive.
 */
export function SignInMethodChoices({
  socialProviders,
  busy,
  qaSignIn,
  onSocial,
  onVizez,
  onEmail,
}: SignInMethodChoicesProps) {
  const { space } = useTokens();
  const offered = orderedSocialProviders(socialProviders, 'android');
  // Decides two things below: whether the divider is drawn, and whether the mobile number steps
  // back to a secondary button. With no provider on offer, also during loading, it is the primary
  // one.
  const hasProviders = offered.length > 0;
  return (
    <>
      {(hasProviders || socialProviders.loading || socialProviders.unavailable) && (
        <View style={{ minHeight: 160, justifyContent: 'center', gap: space.md }}>
          {offered.map((provider) => {
            // Whatever is not 'google' gets the Apple button, so a further provider would need a
            // case of its own here.
            const Button = provider === 'google' ? GoogleSignInButton : AppleSignInButton;
            return <Button key={provider} disabled={busy} onPress={() => onSocial(provider)} />;
          })}
          <ProviderNotice {...socialProviders} />
          {hasProviders && <OrDivider />}
        </View>
      )}
      <SignInAction
        label="Use mobile number"
        secondary={hasProviders}
        disabled={busy}
        onPress={onVizez}
      />
      {qaSignIn && (
        <View>
          <SignInTextAction label="Sign in with email" busy={busy} onPress={onEmail} />
          <T variant="footnote" color="labelSecondary" align="center">
            Use the email and password you were given for app review or testing.
          </T>
        </View>
      )}
    </>
  );
}

function ProviderNotice({ loading, unavailable, retry }: SocialProviders) {
  const { space } = useTokens();
  // Asked first, so the failure text and its retry button stay hidden while loading is true, even
  // if unavailable is set as well.
  if (loading) {
    return (
      <View style={{ alignItems: 'center', gap: space.sm }}>
        <LoadingIndicator size="small" label="Checking sign-in options" />
        <T variant="subheadline" color="labelSecondary">
          Checking sign-in options…
        </T>
      </View>
    );
  }
  // Does not depend on the offered buttons, so the notice can stand below some of them. With
  // neither flag set it takes no room.
  return unavailable ? (
    <View>
      <T variant="subheadline" color="labelSecondary" align="center">
        Social sign-in options couldn't load. Use your mobile number, or retry.
      </T>
      <SignInTextAction label="Retry sign-in options" onPress={retry} />
    </View>
  ) : null;
}

function OrDivider() {
  const { colors, space } = useTokens();
  // One element used twice: each copy takes an equal share of the width that the word between them
  // leaves.
  const line = <View style={{ flex: 1, height: 1, backgroundColor: colors.separator }} />;
  return (
    <View style={{ flexDirection: 'row', alignItems: 'center', gap: space.md }}>
      {line}
      <T variant="footnote" color="labelSecondary">
        or
      </T>
      {line}
    </View>
  );
}
