/*
 * Draws either a loading skeleton or an empty state chosen by nativeInboxEmptyState from the
 * account, filter, connection and ownership. The presses handed to that empty state depend on
 * which state was chosen and on which of the two filters is narrowing the list.
 */
import { router } from 'expo-router';
import { useSharedWorkspaces } from '@/data';
import {
  inboxEmptyStates,
  nativeInboxEmptyState,
  unusedNumbers,
  type HomeFilter,
} from '@/presentation';
import {
  selectHomeContext,
  useInboxActions,
  useVizezShallow,
  useVizezState,
  useWorkspaceActions,
} from '@/workspace';
import { HomeEmptyState } from '../rows/HomeEmptyState';
import { HomeSkeleton } from './HomeSkeleton';
import type { OwnershipControl } from './useHomeOwnership';

type Props = { filter: HomeFilter; ownership?: OwnershipControl; stripShown: boolean };

const openAccountSettings = () => router.push('/accounts/settings');

export function HomeListEmpty({ filter, ownership, stripShown }: Props) {
  const home = useVizezShallow(selectHomeContext);
  const loading = useVizezState((vizez) => vizez.loading);
  const { selected: account, overview } = useSharedWorkspaces();
  const { setFilter } = useInboxActions();
  const { open } = useWorkspaceActions();
  const offline = home.syncStatus === 'offline';
  // Loading alone isn't enough: when offline, without available history or with the first number
  // ready, the empty state shows even while loading is still true.
  if (loading && !home.historyUnavailable && !offline && !home.firstNumberReady) {
    return <HomeSkeleton strip={!stripShown} />;
  }

  const context = { ...home, account, filter, offline, ownership: ownership?.value };
  const hasUnusedNumber = unusedNumbers(overview).length > 0;
  const state = nativeInboxEmptyState({ ...context, hasUnusedNumber, searching: false });
  // The named filter is undone first. With filter 'All' and ownership 'Unassigned', widen resets
  // the ownership; with both at 'All', or without an ownership control, it is undefined and no
  // press to show all is offered.
  const narrowed = ownership?.value === 'All' ? undefined : ownership?.onChange;
  const widen = filter === 'All' ? narrowed : setFilter;
  return (
    <HomeEmptyState
      state={state}
      onSetUpNumber={state === inboxEmptyStates.unusedNumber ? openAccountSettings : undefined}
      onAddNumber={() => open('number')}
      onShowAll={widen && (() => widen('All'))}
    />
  );
}
