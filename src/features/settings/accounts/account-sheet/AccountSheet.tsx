// No screen opens this sheet: My Card is a page.

import { router } from 'expo-router';
import { View } from 'react-native';
import { betaAccess, failureMessage, formatVizezNumber } from '@/domain';
import {
  AppleSignInButton,
  linkSocialProvider,
  type SocialProvider,
  socialProviderName,
  socialSignInCancelled,
  useSocialProviders,
} from '@/features/sign-in';
import { AppBuildInfo } from '@/features/updates';
import { Button, Footnote, StandingAlert, T, useTokens } from '@/ui';
import {
  useVizezActions,
  useVizezShallow,
  useWorkspaceActions,
  useWorkspaceSelector,
} from '@/workspace';
import { ApiKeysSettings } from '../api-keys/ApiKeysSettings';
import {
  addSignInNote,
  endCallToSignOut,
  selectMyCard,
  signOutError,
} from '../my-card/myCardIdentity';
import { AccountPolicyLinks } from './AccountPolicyLinks';
import { SignOutOtherDevices } from './SignOutOtherDevices';

/**
 * Taken once at module load, so the plan line in the sheet cannot change while the app runs.
 */
const { name: planName, monthlyAmount, currency } = betaAccess;

/** My Card as the content of the workspace's sheet, whose busy flag and messages it uses. */
export function AccountSheet() {
  const { space } = useTokens();
  const { name, vizezNumber, calling, onCall } = useVizezShallow(selectMyCard);
  const { signOut, signOutOtherDevices } = useVizezActions();
  const { close, setBusy, setFormError } = useWorkspaceActions();
  const busy = useWorkspaceSelector((workspace) => workspace.busy);
  // The flag from the workspace and a call in progress both block the buttons here. During a call
  // the sheet also shows `endCallToSignOut`, so the person can read why signing out is
  // unavailable.
  const disabled = busy || onCall;
  // The formatted number wins over the name. With neither, the sentence below falls back to
  // "Signed in to your account."
  const who = vizezNumber ? formatVizezNumber(vizezNumber) : name;

  // Closes the sheet only once `signOut` has resolved. A rejection leaves the sheet open, with the
  // text from `signOutError` as the workspace's form error.
  async function leave() {
    setBusy(true);
    try {
      await signOut();
      close();
    } catch (error) {
      setFormError(signOutError(error));
    } finally {
      // Runs after `close` too: the flag belongs to the workspace, not to this component, so it
      // would otherwise stay set once the sheet is gone.
      setBusy(false);
    }
  }

  // The sheet closes before the page is pushed, so it does not stay open over the deletion page.
  function openDeletion() {
    close();
    router.push('/delete-account');
  }

  return (
    <View style={{ gap: space.md }}>
      <AppBuildInfo />
      <T>{who ? `Signed in as ${who}.` : 'Signed in to your account.'}</T>
      <T variant="titleMedium">{`${planName} · $${monthlyAmount} ${currency} / month`}</T>
      <Footnote>
        Unlimited usage with no subscription, payment card, or usage bill during beta.
      </Footnote>
      <SignInLinks disabled={disabled} />
      {calling && (
        <StandingAlert variant="footnote" color="labelSecondary">
          {`Calling isn't ready on this device yet. ${calling}`}
        </StandingAlert>
      )}
      <ApiKeysSettings />
      <SignOutOtherDevices signOutOtherDevices={signOutOtherDevices} disabled={disabled} />
      <Button
        fill
        secondary
        onceSeen
        label={busy ? 'Signing out…' : 'Sign out'}
        disabled={disabled}
        onPress={() => void leave()}
      />
      {onCall && <Footnote>{endCallToSignOut}</Footnote>}
      <AccountPolicyLinks onDelete={openDeletion} />
    </View>
  );
}

/**
 * Offers each provider that `useSocialProviders` reports for linking, and draws nothing when there
 * is neither. It sets the workspace's busy flag, which comes back through `disabled`, so the
 * sheet's other buttons are blocked while a link is running.
 */
function SignInLinks({ disabled }: { disabled: boolean }) {
  const { apple, google } = useSocialProviders('link');
  const { setBusy, setFormError, setNotice } = useWorkspaceActions();
  if (!apple && !google) return null;

  async function link(provider: SocialProvider) {
    setBusy(true);
    try {
      await linkSocialProvider(provider);
      setNotice(`${socialProviderName(provider)} sign-in linked to this account.`);
    } catch (error) {
      // Backing out of the provider's dialog is no failure, so no message appears. The `finally`
      // below still runs after this return and clears the busy flag.
      if (socialSignInCancelled(error)) return;
      setFormError(failureMessage(error, `Could not link ${provider}.`));
    } finally {
      setBusy(false);
    }
  }

  return (
    <>
      <Footnote>{addSignInNote}</Footnote>
      {apple && (
        <AppleSignInButton height={48} disabled={disabled} onPress={() => void link('apple')} />
      )}
      {google && (
        <Button
          fill
          secondary
          label="Link Google sign-in"
          disabled={disabled}
          onPress={() => void link('google')}
        />
      )}
    </>
  );
}
