/*
 * Shows the connected Google accounts, with rows to add, reconnect, manage or disconnect them.
 * useGoogleAccounts holds the list and its actions, and the whole of it is handed down to the
 * rows. The result of a browser visit travels the other way: the hook reports it, it is written
 * into the route's parameters, and the next render reads it back as the notice at the top.
 * Connecting takes two presses: the first fetches an address, the second opens it.
 */
import { router, useLocalSearchParams } from 'expo-router';
import { View } from 'react-native';
import type { GoogleAccountView } from '@/domain';
import { GroupedRow, GroupedSection, useTokens } from '@/ui';
import { GooglePage, SingleRow } from './GooglePage';
import { connectionResult, googleStatusLabels } from './googleWording';
import { type GoogleAccounts, useGoogleAccounts } from './useGoogleAccounts';

export function GoogleAccountsScreen() {
  // The parameter may hold any value. Only a known result gives a notice, so 'connected' shows
  // none.
  const result = connectionResult(useLocalSearchParams().googleResult);
  // Kept in the route rather than in state, so a result that arrives by link and one from a
  // browser visit show in the same way. A later result replaces the earlier one: 'connected' after
  // 'denied' takes the notice away.
  const google = useGoogleAccounts((googleResult) => router.setParams({ googleResult }));
  const { busy, error, changeError } = google;
  // Either error brings up the Try again row, and both can show at once. Pressing it clears
  // `changeError` straight away, but `error` goes only when a read succeeds.
  return (
    <GooglePage title="Google accounts">
      {result && (
        <GroupedSection footer={result.footer}>
          <SingleRow
            title={result.title}
            onPress={result.needsSignIn ? () => void google.signInInBrowser() : undefined}
          />
        </GroupedSection>
      )}
      <GroupedSection
        title="Connected Google accounts"
        footer="Each account connects Gmail, Calendar, Contacts and Drive. Your Google sign-in for Zandle stays separate."
      >
        <ConnectedAccounts google={google} />
      </GroupedSection>
      <GroupedSection footer="Zandle stores synced data on its servers for your account. Google will ask which access you allow. You can disconnect and delete imports at any time.">
        <SingleRow
          variant="add"
          glyph={{ glyph: 'add' }}
          title={busy ? 'Please wait…' : 'Add Google account'}
          disabled={busy}
          onPress={() => void google.connect()}
        />
      </GroupedSection>
      {google.authorizationUrl !== undefined && (
        <GroupedSection footer="If the browser didn't open, select Continue in Google. Your phone stays open while you sign in; you'll return when the account connects.">
          <SingleRow
            title="Continue in Google"
            glyph={{ glyph: 'open_in_new', tone: 'tint' }}
            onPress={() => void google.openAuthorization()}
          />
        </GroupedSection>
      )}
      {(changeError ?? error) !== undefined && (
        <GroupedSection footer={error} error={changeError}>
          <SingleRow
            title="Try again"
            glyph={{ glyph: 'refresh' }}
            onPress={() => void google.reload()}
          />
        </GroupedSection>
      )}
    </GooglePage>
  );
}

function ConnectedAccounts({ google }: { google: GoogleAccounts }) {
  const { space } = useTokens();
  // An empty list means that no account is connected only after a read has succeeded, so `loaded`
  // is asked before the length. After a failed first read it is still false, and the title tells
  // of the failure instead.
  if (!google.loaded) {
    const title = google.error ? "Couldn't load Google accounts" : 'Loading Google accounts…';
    return <SingleRow title={title} />;
  }
  if (google.accounts.length === 0) {
    return (
      <SingleRow
        title="No Google accounts connected"
        detail="Google contacts work without linking device contacts."
      />
    );
  }
  return (
    <View style={{ gap: space.md }}>
      {google.accounts.map((account) => (
        <AccountRows key={account.id} account={account} google={google} />
      ))}
    </View>
  );
}

/**
 * The titles are the same for each account, so several of the labels add the email to tell the
 * rows apart.
 */
function AccountRows({ account, google }: { account: GoogleAccountView; google: GoogleAccounts }) {
  const { id, email, status, resources } = account;
  // Shared by Reconnect and Manage Google access, which both start a connection for this account's
  // id. The Add row passes no id and so asks for one more account.
  const connecting = { disabled: google.busy, onPress: () => void google.connect(id) };
  return (
    <View style={{ gap: 2 }}>
      <GroupedRow
        first
        title={email}
        detail={googleStatusLabels[status]}
        glyph={{ glyph: 'account_circle', tone: 'tint' }}
      />
      {status === 'reconnect-needed' && (
        <GroupedRow
          {...connecting}
          title="Reconnect"
          label={`Reconnect ${email}`}
          glyph={{ glyph: 'refresh' }}
        />
      )}
      {resources.some((resource) => resource.status === 'disabled') && (
        <GroupedRow {...connecting} title="Manage Google access" glyph={{ glyph: 'key' }} />
      )}
      <GroupedRow
        title="Calendars"
        label={`Calendars for ${email}`}
        glyph={{ glyph: 'event' }}
        onPress={() => router.push({ pathname: '/google-calendars', params: { id } })}
      />
      <GroupedRow
        last
        variant="destructive"
        title="Disconnect"
        label={`Disconnect ${email}`}
        glyph={{ glyph: 'logout', tone: 'destructive' }}
        disabled={google.busy}
        onPress={() => void google.disconnect(id)}
      />
    </View>
  );
}
