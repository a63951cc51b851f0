/*
 * Takes a transfer's id from the route and opens that transfer once the account's data can vouch
 * for it. The page checks the form of the id, then Transfer looks at the workspace, the server's
 * authorization, the freshness of the data and the list of orders, in that order. Until the data
 * is known to be current, it offers a refresh and doesn't call the transfer unavailable.
 */
import { useFocusEffect, useLocalSearchParams } from 'expo-router';
import { useCallback, useRef } from 'react';
import { View } from 'react-native';
import { useAuthenticatedAccount } from '@/api';
import { useSharedWorkspaces } from '@/data';
import { PageFrame, ReadableWidth, ScreenTitle } from '@/features/settings-kit';
import { Button, T, useTokens } from '@/ui';
import { useVizezActions, useVizezShallow } from '@/workspace';
import { Title } from './steps/portTexts';
import { useOpenTransfer } from './useOpenTransfer';

/** Where an alert about a transfer leads. */
export function PortTransferRoute() {
  // A parameter that is given twice arrives as an array and counts as no id. So does a string
  // outside 8 to 100 characters, or one with anything but letters, digits, underscores and
  // hyphens.
  const { id } = useLocalSearchParams();
  const { space } = useTokens();
  return (
    <PageFrame>
      <ScreenTitle title="Number transfer" />
      <ReadableWidth>
        <View style={{ gap: space.lg, padding: space.lg }}>
          <Title>Number transfer</Title>
          <Transfer id={typeof id === 'string' && /^[\w-]{8,100}$/.test(id) ? id : undefined} />
        </View>
      </ReadableWidth>
    </PageFrame>
  );
}

function Transfer({ id }: { id: string | undefined }) {
  const { account, serverAuthorized } = useAuthenticatedAccount();
  const { selected, directory, select } = useSharedWorkspaces();
  const { refresh } = useVizezActions();
  const { fresh, found } = useVizezShallow(({ hydrationState, personal, portOrders }) => ({
    // The phone follows the selected account a drawing later.
    fresh: hydrationState === 'fresh' && !personal,
    found: portOrders.some((order) => order.id === id),
  }));
  const isPersonal = selected.kind === 'personal';
  // Only when this holds does a missing order mean anything: a stale list may just not have it
  // yet.
  const known = isPersonal && serverAuthorized && fresh;
  const openTransfer = useOpenTransfer();
  useOpeningOnce(account.id, known && found ? id : undefined);

  if (!isPersonal) {
    const own = directory.workspaces.find(({ kind }) => kind === 'personal');
    return (
      <>
        <T>Your number transfers belong to Personal.</T>
        <Button fill label="View in Personal" onPress={() => own && select(own.id)} />
      </>
    );
  }
  // A malformed id is turned down at once, a well-formed one only after a current list turned out
  // not to have it.
  if (!id || (known && !found)) {
    return <T role="alert">This transfer is unavailable for this account.</T>;
  }
  if (known) return <Button fill label="View transfer" onPress={() => openTransfer(id)} />;
  return (
    <>
      <T>Connect to Zandle to check this transfer.</T>
      <Button fill label="Check transfer" onPress={refresh} />
    </>
  );
}

/** The sheet opens by itself, but not again once the owner has closed it. */
function useOpeningOnce(accountId: string, orderId: string | undefined): void {
  const openTransfer = useOpenTransfer();
  // Lasts as long as the page is mounted, so coming back into focus doesn't open the sheet a
  // second time.
  const opened = useRef<string>(undefined);
  useFocusEffect(
    useCallback(() => {
      // The account is part of the pair, so the same order can open again under another account.
      const pair = JSON.stringify([accountId, orderId]);
      if (!orderId || opened.current === pair) return undefined;
      // After the effects of arriving here, which close whatever sheet is open.
      const timer = setTimeout(() => {
        // Marked when the timer fires, not when it is set: an opening cancelled by leaving the
        // page can still happen on return.
        opened.current = pair;
        openTransfer(orderId);
      });
      return () => clearTimeout(timer);
    }, [accountId, openTransfer, orderId]),
  );
}
