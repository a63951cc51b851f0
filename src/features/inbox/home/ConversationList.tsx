/*
 * Draws Home's scrolling list of people in day sections, with the search bar pinned over its top
 * and the dock over its bottom. `useHomeScroll` follows the scrolling and supplies `lift` for the
 * search bar and an offset for the dock. Notices and the dock's accessory lie over the list, so
 * their heights go into small stores that size spacers at its two ends. Those stores are read in
 * `Room` alone, which lets a height change without drawing the list again.
 */
import { memo, useMemo, useState } from 'react';
import { SectionList, View } from 'react-native';
import Animated, { type SharedValue } from 'react-native-reanimated';
import { useSelectedAccount } from '@/data';
import { HomeNoticeOverlay } from '@/features/call';
import { ListCell } from '@/platform/listCell';
import { RefreshControl } from '@/platform/refreshControl';
import { steadyScroll } from '@/platform/steadyScroll';
import {
  homeSections,
  useLocalDayClock,
  type HomeEntry,
  type HomeFilter,
  type HomeRow,
} from '@/presentation';
import { createStore, useStore, type Store } from '@/state';
import { useFromTop, useTokens } from '@/ui';
import { useVizezActions, useVizezState, workspaceSyncStatus } from '@/workspace';
import { HomeSectionTitle } from '../rows/HomeSectionTitle';
import { PersonRow } from '../rows/PersonRow';
import type { CallFromRow } from '../rows/rowParts';
import { HomeSearchButton } from '../search-bar/HomeSearchButton';
import { useSearchBarPlace, Wash } from '../search-bar/SearchPill';
import { HomeDock } from '../toolbar/HomeDock';
import { HomeListEmpty } from './HomeListEmpty';
import { ListHeader, useContactsStrip } from './ListHeader';
import type { OwnershipControl } from './useHomeOwnership';
import { useHomeScroll } from './useHomeScroll';
import { useNoticeRoom } from './useNoticeRoom';

type Day = { key: string; caption?: string };

/**
 * Made once, outside the component: created during a render, it would be a new type each time, and
 * the list would be mounted afresh.
 */
const DayList = Animated.createAnimatedComponent(SectionList<HomeEntry, Day>);

type Props = {
  rows: readonly HomeEntry[];
  filter: HomeFilter;
  ownership?: OwnershipControl;
  /** How many people wait for someone to take them. */
  unassigned: number;
  onOpen: (row: HomeRow) => void;
  onCall: CallFromRow;
};

/** Home's people by day, between the search bar and the dock. */
export function ConversationList({ rows, filter, ownership, unassigned, onOpen, onCall }: Props) {
  const { colors, material, space } = useTokens();
  const online = useVizezState((vizez) => vizez.connected);
  const today = useLocalDayClock();
  const bar = useSearchBarPlace();
  // Clears the pinned search bar. The refresh indicator uses the same offset, or it would turn
  // behind the bar.
  const topOffset = bar.bottom + space.sm;
  const { onScroll, lift, dockOffset, dockReserve } = useHomeScroll();
  // Only the store is taken from the state, as its initializer runs once and the store lasts as
  // long as the list. The dock writes its accessory's height there, and the spacer in the footer
  // reads it.
  const [accessoryHeight] = useState(() => createStore(0));
  // The notice overlay reports its height to `makeRoom`, and `noticeRoom` sizes the spacer at the
  // top of the list.
  const { room: noticeRoom, makeRoom } = useNoticeRoom(lift);
  const pull = usePullToRefresh();
  // True only for the unfiltered list: the filter and the ownership must both be "All", and a
  // missing ownership control counts as "All".
  const strip = useContactsStrip(rows, filter === 'All' && (ownership?.value ?? 'All') === 'All');

  const caption = ownership?.lineCaption;
  // The title doubles as the section's key, so no two sections may share one. The line caption
  // goes to the first day alone: with Today and Yesterday, only Today has it. `today` is a
  // dependency because the grouping has to be redone when the day changes.
  const days = useMemo(
    () =>
      homeSections(rows, false, today).map(({ title, rows: data }, place) => ({
        key: title,
        caption: place === 0 ? caption : undefined,
        data,
      })),
    [caption, rows, today],
  );

  // At the top, the chip and the heading say which list it is.
  const list = useFromTop<HomeEntry, Day>(`${useSelectedAccount()?.id} ${filter}`);

  // The search bar comes before the list here, so it is its `zIndex` that keeps it on top. The
  // notice overlay starts at the bar's lower edge.
  return (
    <View style={{ flex: 1, overflow: 'hidden', backgroundColor: colors.groupedBackground }}>
      <PinnedSearch lift={lift} />
      <DayList
        ref={list}
        style={steadyScroll}
        sections={days}
        CellRendererComponent={ListCell}
        keyExtractor={({ key }) => key}
        renderSectionHeader={({ section }) => (
          <HomeSectionTitle title={section.key} caption={section.caption} />
        )}
        renderItem={({ item, index, section }) => (
          <PersonRow
            entry={item}
            first={index === 0}
            last={index === section.data.length - 1}
            followUpFirst={filter === 'Needs follow-up'}
            online={online}
            now={today}
            onOpen={onOpen}
            onCall={onCall}
          />
        )}
        ListHeaderComponent={
          <>
            <Room height={noticeRoom} />
            <ListHeader
              filter={filter}
              strip={strip}
              ownership={ownership}
              unassigned={unassigned}
            />
          </>
        }
        ListEmptyComponent={
          <HomeListEmpty filter={filter} ownership={ownership} stripShown={strip.length > 0} />
        }
        ListFooterComponent={<Room height={accessoryHeight} />}
        refreshControl={
          <RefreshControl
            {...pull}
            progressViewOffset={topOffset}
            colors={[material.primary]}
            progressBackgroundColor={material.surfaceContainerHigh}
          />
        }
        contentContainerStyle={{ paddingTop: topOffset, paddingBottom: dockReserve + space.sm }}
        onScroll={onScroll}
        scrollEventThrottle={16}
        stickySectionHeadersEnabled={false}
        keyboardShouldPersistTaps="handled"
        initialNumToRender={12}
        windowSize={7}
        maxToRenderPerBatch={5}
        updateCellsBatchingPeriod={25}
      />
      <HomeNoticeOverlay top={bar.bottom} onHeight={makeRoom} />
      <HomeDock offset={dockOffset} onAccessoryLayout={accessoryHeight.set} />
    </View>
  );
}

/** A live call's banner grows with what is said, and no row is drawn again for that. */
function Room({ height }: { height: Store<number> }) {
  // Subscribes to the height here, so that this spacer is all that follows a change.
  return <View style={{ height: useStore(height) }} />;
}

function usePullToRefresh() {
  const { refresh } = useVizezActions();
  const [refreshing, setRefreshing] = useState(false);
  function onRefresh() {
    // Passed for success and failure alike, so the indicator stops either way and a failed refresh
    // leaves no unhandled rejection.
    const end = () => setRefreshing(false);
    setRefreshing(true);
    // A failure shows in the search bar's status.
    refresh().then(end, end);
  }
  return { refreshing, onRefresh };
}

/**
 * Memoized on `lift`, a shared value that changes without a render, so drawing the list again
 * doesn't draw the bar.
 */
const PinnedSearch = memo(function PinnedSearch({ lift }: { lift: SharedValue<number> }) {
  const { colors, material, scheme, space } = useTokens();
  // In the dark scheme the wash alone follows `lift`, and the search button gets none. In the
  // light scheme both follow it.
  const dark = scheme === 'dark';
  return (
    <View
      style={{
        position: 'absolute',
        top: 0,
        left: 0,
        right: 0,
        zIndex: 2,
        paddingTop: useSearchBarPlace().top,
        paddingBottom: space.sm,
        backgroundColor: colors.groupedBackground,
      }}
    >
      <Wash
        color={dark ? material.surfaceContainerLow : material.surfaceContainerHigh}
        share={lift}
      />
      <HomeSearchButton
        lift={dark ? undefined : lift}
        status={useVizezState(workspaceSyncStatus)}
      />
    </View>
  );
});
