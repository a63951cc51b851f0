// No screen places the sign-in on one page: it is asked step by step.

import { View } from 'react-native';
import { vizezAuthenticationContract } from '@/domain';
import { T } from '@/ui';
import { SignInAction } from '../buttons';
import { SignInError, SignInTextAction } from '../kit';
import {
  orderedSocialProviders,
  socialProviderName,
  type SocialProvider,
  type SocialProviders,
} from '../../social';
import { codeSummary, numberSummary } from '../steps/wording';
import { SystemCallRecovery } from '../SystemCallRecovery';
import { SignInField, type SignInFieldProps } from './SignInField';
import { SignInMethodChoices, type SignInMethodChoicesProps } from './SignInMethodChoices';
import { SignInScreen } from './SignInScreen';
import { SignInTitle } from './SignInTitle';

/**
 * The length comes from the domain's contract, so the button here and the one in the code step
 * wait for the same number of digits.
 */
const { otpLength } = vizezAuthenticationContract;

/**
 * `awaitsCode` is left out because the view works it out from `pendingNumber`; a host that could
 * pass both might contradict itself.
 */
export type VizezSignInViewProps = SignInMethodChoicesProps &
  Omit<SignInFieldProps, 'awaitsCode'> & {
    /** Where a code was sent; empty while none is awaited. */
    pendingNumber: string;
    /** The mobile number was chosen. */
    vizezEntry: boolean;
    /**
     * Shown under the field or the choices, whichever is up; null shows nothing.
     */
    error: string | null;
    activeSocialProvider: SocialProvider | null;
    /**
     * Seconds until another code may be asked for; at 0 the resend action is free.
     */
    resendSeconds: number;
    /**
     * Offered only while a code is awaited, whereas `onOptions` is offered during number entry
     * too.
     */
    onDifferentNumber: () => void;
    onOptions: () => void;
  };

/** The whole sign-in on one page, for a host that has no room for steps. */
export function VizezSignInView(props: VizezSignInViewProps) {
  const { pendingNumber, busy, error, activeSocialProvider } = props;
  // The empty string is the one sign that no code is awaited, so a host has to clear
  // `pendingNumber` to go back to the number.
  const awaitsCode = pendingNumber !== '';
  // A pending number counts as number entry even if `vizezEntry` is false. Without that, the code
  // field would appear together with the choice of methods.
  const numberEntry = props.vizezEntry || awaitsCode;
  return (
    <SignInScreen>
      <SignInHeading {...props} />
      {!numberEntry && <SignInMethodChoices {...props} />}
      <SystemCallRecovery />
      {numberEntry && <SignInField {...props} awaitsCode={awaitsCode} />}
      {error && <SignInError>{error}</SignInError>}
      {activeSocialProvider && (
        <T variant="footnote" color="labelSecondary" aria-live="polite">
          {`Continuing with ${socialProviderName(activeSocialProvider)}…`}
        </T>
      )}
      {numberEntry && <VizezFormButton {...props} />}
      {numberEntry && (
        <View>
          {awaitsCode && <OtpOptions {...props} />}
          <SignInTextAction label="Other sign-in options" busy={busy} onPress={props.onOptions} />
        </View>
      )}
    </SignInScreen>
  );
}

/**
 * The pending number is looked at first, since `vizezEntry` may still be true while the code is
 * awaited. With neither set, the welcome heading is shown.
 */
function SignInHeading({ pendingNumber, vizezEntry, socialProviders }: VizezSignInViewProps) {
  if (pendingNumber) {
    const summary = codeSummary(pendingNumber);
    return <SignInTitle icon="chatbubble-outline" title="Enter your code" summary={summary} />;
  }
  if (vizezEntry) {
    return <SignInTitle icon="call-outline" title="Mobile number" summary={numberSummary} />;
  }
  return (
    <SignInTitle
      welcome
      icon="call-outline"
      title="Your phone, in one place."
      summary={welcomeSummary(socialProviders)}
    />
  );
}

function welcomeSummary(providers: SocialProviders): string {
  // The order is asked for as on 'android' whatever the device is. With both providers ready, the
  // names join to "Google or Apple", and the sentence ends in "or a mobile number."
  const names = orderedSocialProviders(providers, 'android').map(socialProviderName);
  return names.length > 0
    ? `Sign in or create a free account with ${names.join(' or ')} or a mobile number.`
    : 'Use your mobile number to sign in or create a free account.';
}

/**
 * One button serves both stages, and `pendingNumber` decides whether it sends the number or
 * verifies the code.
 */
function VizezFormButton({
  pendingNumber,
  busy,
  code,
  vizezNumber,
  onSend,
  onVerify,
}: VizezSignInViewProps) {
  // A code must have exactly `otpLength` characters, but a number only has to be more than spaces:
  // '  ' trims to nothing and keeps the button off, while '1' turns it on. While busy, the button
  // is off in both stages and its label tells what is running.
  return pendingNumber ? (
    <SignInAction
      label={busy ? 'Signing in…' : 'Sign in'}
      disabled={busy || code.length !== otpLength}
      onPress={onVerify}
    />
  ) : (
    <SignInAction
      label={busy ? 'Sending code…' : 'Send code'}
      disabled={busy || !vizezNumber.trim()}
      onPress={onSend}
    />
  );
}

/**
 * Resending uses the same `onSend` as the first code. The countdown holds back only that action; a
 * different number can be chosen at once unless something is running.
 */
function OtpOptions({ resendSeconds, busy, onSend, onDifferentNumber }: VizezSignInViewProps) {
  // The wait is passed on as `busy`, so at 12 the label reads "Resend code in 12s" and the action
  // is off.
  const waits = resendSeconds > 0;
  return (
    <>
      <SignInTextAction
        label={waits ? `Resend code in ${resendSeconds}s` : 'Resend code'}
        busy={busy || waits}
        onPress={onSend}
      />
      <SignInTextAction label="Use a different number" busy={busy} onPress={onDifferentNumber} />
    </>
  );
}
