/*
 * Tells what deleting the account removes, and lets the owner confirm by typing DELETE or go back.
 * The state of the deletion comes from useAccountDeletion, which gets the `forgetAccount` passed
 * in here; the screen turns that state into texts and disabled buttons. The lines are read from
 * the workspace state separately, to warn about forwarding before the numbers are released.
 */
import { View } from 'react-native';
import { supportAddress } from '@/domain';
import { forwardingLeft, mayForwardTo } from '@/presentation';
import { Button, OutlinedTextField, StandingAlert, T, useTokens } from '@/ui';
import { personalOf, useVizezState } from '@/workspace';
import { PageColumn } from '@/features/settings-kit';
import { leavePage } from '../../pagePieces';
import { turnOffFirst } from '../turnOffFirst';
import { type ForgetAccount, useAccountDeletion } from './useAccountDeletion';

export function DeleteAccountScreen({ forgetAccount }: { forgetAccount: ForgetAccount }) {
  const { space } = useTokens();
  // `ready` opens the destructive button and `blocked` closes the way back. Once a deletion is
  // requested neither button works, unless the request fails.
  const { busy, accepted, error, ...deletion } = useAccountDeletion(forgetAccount);
  const lines = useVizezState((vizez) => personalOf(vizez).lines);
  // Falsy when there is nothing to warn about. Otherwise the warning comes with a button built
  // from its `first`. It doesn't hold the deletion back: `ready` takes no account of it.
  const forwarded = forwardingLeft(mayForwardTo(lines));
  // After acceptance the confirmation field goes and the queued message stays. During a call the
  // alert explains why the button is disabled even with DELETE typed.
  return (
    <PageColumn maxWidth={560}>
      <T variant="headlineSmall" role="heading">
        Delete your account
      </T>
      <T>
        This permanently deletes your personal account, calls, texts, transcripts, summaries,
        contacts, groups and API keys. Every device will be signed out.
      </T>
      <T>
        Your Zandle numbers will be released and may be reassigned. If you want to keep a number,
        contact support about transferring it before continuing.
      </T>
      {forwarded && (
        <>
          <StandingAlert>{forwarded.warning}</StandingAlert>
          <Button fill secondary {...turnOffFirst(forwarded.first)} />
        </>
      )}
      <T variant="footnote" color="labelSecondary">
        Deletion starts when you confirm. Recording removal includes another check the next day;
        provider outages can delay completion. Offline devices clear saved data when they reconnect.
        Recipients, exports, provider records and backups may retain separate copies. For a copy of
        your data or help with retained copies, contact {supportAddress}.
      </T>
      {deletion.onCall && (
        <StandingAlert>End your current call before deleting your account.</StandingAlert>
      )}
      {accepted && (
        <T role="alert">
          Account deletion is queued. Cleanup continues automatically. You can close Zandle.
        </T>
      )}
      {error ? (
        <T role="alert" color="destructive">
          {error}
        </T>
      ) : null}
      {!accepted && (
        <OutlinedTextField
          label="Type DELETE to confirm"
          autoCapitalize="characters"
          autoCorrect={false}
          editable={!busy}
          value={deletion.confirmation}
          onChangeText={deletion.setConfirmation}
        />
      )}
      <View style={{ gap: space.xs }}>
        <Button
          fill
          destructive
          onceSeen
          label={busy ? 'Requesting deletion…' : 'Delete my account'}
          disabled={!deletion.ready}
          onPress={deletion.deleteAccount}
        />
        <Button
          fill
          secondary
          label="Keep my account"
          disabled={deletion.blocked}
          onPress={leavePage}
        />
      </View>
    </PageColumn>
  );
}
