/*
 * Shows the account's numbers, orders and transfers as settings sections, or an invitation to get
 * a first number. Numbers reads the workspace state, adds the shared numbers that nobody uses, and
 * picks one of three views: skeleton, empty page or list. What goes into the sections is left to
 * numbersSections.
 */
import { useEffect } from 'react';
import { ScrollView } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useSharedWorkspaces } from '@/data';
import {
  MaterialSettingsPage,
  PageFrame,
  ReadableWidth,
  useScrolledBar,
} from '@/features/settings-kit';
import { unusedNumbers } from '@/presentation';
import { Button, EmptyState, SkeletonRows, useTokens } from '@/ui';
import { anyOrderInDoubt, neverRead, useVizezShallow, useWorkspaceActions } from '@/workspace';
import { useOpenTransfer } from '../transfers/useOpenTransfer';
import { numbersSections, type NumbersActions } from './numbersSections';
import { bringNumber, hasNothingYet, noNumbers } from './numbersWording';

/** Every number that the account has or is getting. */
export function NumbersScreen() {
  return (
    <PageFrame>
      <Numbers />
    </PageFrame>
  );
}

function Numbers() {
  // loading is split off so that the rest can be passed on whole to hasNothingYet and
  // numbersSections.
  const { loading, ...numbers } = useVizezShallow((vizez) => ({
    lines: vizez.lines,
    selectedLineId: vizez.selectedLineId,
    orders: vizez.numberAcquisitions,
    ports: vizez.portOrders,
    loading: vizez.hydrationState === 'loading' || neverRead(vizez),
    recovering: vizez.numberPurchaseChecks.length > 0,
    inDoubt: anyOrderInDoubt(vizez.numberPurchaseChecks),
  }));
  const { overview, refresh } = useSharedWorkspaces();
  const unused = unusedNumbers(overview);
  // It may have been read before a number arrived that nobody uses yet.
  const isShared = overview !== null;
  // void keeps the result of refresh from being returned to React as a cleanup. The effect depends
  // on isShared rather than on overview, so a refresh that brings a new overview doesn't set off
  // another one.
  useEffect(() => void (isShared && refresh()), [isShared, refresh]);
  const { open } = useWorkspaceActions();
  const actions = { addNumber: () => open('number'), openTransfer: useOpenTransfer() };
  if (loading) {
    return (
      <ReadableWidth>
        <SkeletonRows count={3} rowHeight={72} avatar={40} label="Loading your numbers" />
      </ReadableWidth>
    );
  }
  // Unused shared numbers also count as something to show. This check comes after the one for
  // loading, so missing data isn't taken for an empty account.
  if (hasNothingYet(numbers) && unused.length === 0) return <NoNumbers {...actions} />;
  // The frame is turned off because NumbersScreen already supplies one.
  return (
    <MaterialSettingsPage
      frame={false}
      sections={numbersSections({ ...numbers, unused }, actions)}
    />
  );
}

function NoNumbers({ addNumber, openTransfer }: NumbersActions) {
  const { space } = useTokens();
  const { bottom } = useSafeAreaInsets();
  const { bar, setScrolled } = useScrolledBar();
  // The bar learns from the scroll offset whether content has moved under it. The bottom padding
  // adds the safe area inset, so the last button stays clear of the screen's edge.
  return (
    <>
      {bar}
      <ScrollView
        onScroll={({ nativeEvent }) => setScrolled(nativeEvent.contentOffset.y > 0)}
        contentContainerStyle={{ flexGrow: 1, padding: space.lg, paddingBottom: bottom + space.lg }}
      >
        <EmptyState
          glyph="sim_card"
          title={noNumbers.title}
          detail={noNumbers.detail}
          action={{ label: noNumbers.add, onPress: addNumber }}
        />
        <Button quiet fill label={bringNumber.title} onPress={() => openTransfer(null)} />
      </ScrollView>
    </>
  );
}
