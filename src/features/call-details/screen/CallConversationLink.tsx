/*
 * Turns a link that holds just a call's id into a redirect to the conversation with that call's
 * number. While the call isn't in the state, a status page stands in and an account search runs.
 * Because the call is read through a subscription, its arrival replaces the status page with the
 * redirect.
 */
import { Redirect, router } from 'expo-router';
import { StyleSheet, View } from 'react-native';
import { useRouteTexts } from '@/platform/routeTexts';
import { normalizeConversationNumber } from '@/presentation';
import { Button, EmptyState, LoadingIndicator, T, useTokens } from '@/ui';
import { useAccountOfPage, useVizezShallow, useVizezState } from '@/workspace';

const backToHome = { label: 'Back to Home', onPress: () => router.dismissTo('/inbox') };

/** A link to a call leads to its conversation, which then opens the call's details. */
export function CallConversationLink() {
  const { id } = useRouteTexts<{ id: string }>();
  const call = useVizezState(({ calls }) => calls.find((known) => known.id === id));
  // Runs for a known call as well, since hooks can't follow the early return below. Its result
  // matters only while the call is missing.
  const search = useAccountOfPage({ callId: id });
  if (!call) return <LinkStatus search={search} />;
  const number = normalizeConversationNumber(call.destination);
  // The line goes along with the number, and `callId` tells the conversation which call was meant.
  const params = { number, lineId: call.lineId, callId: call.id };
  return <Redirect href={{ pathname: '/conversation/[number]', params }} />;
}

function LinkStatus({ search }: { search: ReturnType<typeof useAccountOfPage> }) {
  const { colors, space } = useTokens();
  // `waiting` is tested before `unreachable` below, so loading shows the indicator even offline.
  // With `reachable` false and `loading` false, waiting ends at once and the page asks to connect.
  // With network data and a search that is neither running nor failed, the call counts as gone.
  const { waiting, unreachable } = useVizezShallow(({ loading, dataProvenance, reachable }) => ({
    unreachable: reachable === false || search === 'failed',
    // What the device has kept may be older than the call, which may be another account's as well.
    waiting:
      loading || (reachable !== false && (dataProvenance !== 'network' || search === 'searching')),
  }));
  return (
    <View style={[styles.page, { gap: space.lg, backgroundColor: colors.background }]}>
      {waiting ? (
        <>
          <LoadingIndicator label="Loading this call" />
          <T variant="subheadline" color="labelSecondary">
            Loading this call…
          </T>
          <Button quiet {...backToHome} />
        </>
      ) : (
        <EmptyState
          glyph={unreachable ? 'wifi_off' : 'call_log'}
          title={unreachable ? 'Connect to load this call.' : 'This call is no longer available.'}
          action={backToHome}
        />
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, alignItems: 'center', justifyContent: 'center' },
});
