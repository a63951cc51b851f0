/*
 * Draws a person's texts and calls as a virtualised list and joins the hooks that build its rows,
 * hold its scroll position and reveal a linked call. Events become rows, the rows feed the anchor,
 * and the list reports layout, scrolling, touches and drags back to it. The list stays transparent
 * until the anchor says it has settled. Bubbles share one host object with the day, the failed
 * media and the callbacks they need.
 */
import { useCallback, useMemo, useState, type RefObject } from 'react';
import { FlatList, StyleSheet, View, type ListRenderItemInfo } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useSharedWorkspaces } from '@/data';
import { useThreadAudioSession } from '@/features/playback';
import { useDragEvents } from '@/platform/dragEvents';
import { FollowedRow } from '@/platform/seenFirst';
import {
  countriesOf,
  useLocalDayClock,
  type PersonTimelineEvent,
  type TextEvent,
} from '@/presentation';
import { KeepsItsPlace, KeyboardSticky, threadScroll, useReadableWidth } from '@/ui';
import { useVizezShallow, useVizezState } from '@/workspace';
import { MessageMenu } from '../bubbles/MessageMenu';
import type { BubbleHost } from '../bubbles/MessageBubble';
import { threadMetrics } from '../threadMetrics';
import { JumpToLatest } from './JumpToLatest';
import { createRowHeights } from './rowHeights';
import { TimelineEmpty, type TimelineEmptyProps } from './TimelineEmpty';
import { TimelineItem } from './TimelineItem';
import type { TimelineRow } from './timelineRows';
import { useArrivalNews } from './useArrivalNews';
import { useCallReveals } from './useCallReveals';
import { useTimelineAnchor } from './useTimelineAnchor';
import { useTimelineRows } from './useTimelineRows';
import { dragClosesKeyboard } from '@/platform/dragClosesKeyboard';

/**
 * Also how far from the end a timeline opens when it has no linked call: with 50 rows it starts at
 * index 32. With a linked call at index 40 it starts at 39, one row above it.
 */
const INITIAL_ROWS = 18;
const MARGIN = 12;
/**
 * Kept outside the component so that the list gets the same object at each render.
 */
const keepPlace = { minIndexForVisible: 0 };
const keyOf = (row: TimelineRow) => row.key;

export type TimelineData = {
  events: readonly PersonTimelineEvent[];
  /** The call to reveal. */
  callId?: string;
  /**
   * The last one whose details that has opened, or keeps closed as the owner is at work here. A
   * timeline made anew leaves them as they are.
   */
  openedCall: RefObject<string | undefined>;
  onDialNumber?: (number: string) => void;
  /**
   * Called with every scroll event and not just when the answer changes, so the receiver has to
   * cope with repeats.
   */
  onScrolledUnder(under: boolean): void;
};

type TimelineChrome = TimelineEmptyProps & {
  /** What the composer covers. */
  bottomInset: number;
  onRestoreDraft(text: string): void;
};

type TimelineProps = { data: TimelineData; chrome: TimelineChrome };

/** A person's texts and calls, the newest at the bottom. It starts afresh with the first of them. */
export function ConversationTimeline({ data, chrome }: TimelineProps) {
  // `Timeline` is mounted only when there is an event, so the state it computes once, such as its
  // start index, comes from real rows and not from an empty list. If the events run out, that
  // state is dropped with it.
  if (data.events.length > 0) {
    return (
      <KeepsItsPlace value={true}>
        <Timeline data={data} chrome={chrome} />
      </KeepsItsPlace>
    );
  }
  return (
    <View style={[styles.content, { paddingBottom: chrome.bottomInset + MARGIN }]}>
      <TimelineEmpty {...chrome} />
    </View>
  );
}

function Timeline({ data, chrome }: TimelineProps) {
  const { callId, openedCall, onDialNumber, onScrolledUnder } = data;
  const { rows, arriving } = useTimelineRows(data.events);
  // -1 stands for no linked call, and also for one that has no row here. The search runs from the
  // end, so the lowest row wins if a call occurs twice.
  const anchorIndex = useMemo(
    () => (callId ? rows.findLastIndex(({ event }) => event.call?.id === callId) : -1),
    [rows, callId],
  );
  const { list, anchor, settled, atEnd, seenKey, unseen } = useTimelineAnchor(rows, anchorIndex);
  useCallReveals({ rows, anchor, settled, callId, openedCall, anchorIndex });
  useThreadAudioSession();
  useArrivalNews(data.events);

  // While rows are drawn above, the platform keeps the first child in sight where it is. Over a linked
  // call that has to be a row: the spacer for undrawn rows stays in place while all below it moves.
  const [startIndex] = useState(
    Math.max(0, anchorIndex < 0 ? rows.length - INITIAL_ROWS : anchorIndex - 1),
  );
  // Made once and kept as long as the timeline is mounted. Rows report their heights to it and the
  // list asks it for their layout, so both have to use the same instance.
  const [heights] = useState(() => createRowHeights(MARGIN, anchor.onRowMeasured));
  const { bottom: safeBottom } = useSafeAreaInsets();
  const scroller = useMemo(
    () => threadScroll(safeBottom, anchor.onContentInsetChange),
    [safeBottom, anchor],
  );
  // Touches go straight to the list, while the drag handlers pass through the platform's hook
  // first.
  const { onTouchStart, onTouchEnd, onTouchCancel, ...drags } = anchor.gesture;
  const dragEvents = useDragEvents(drags);

  const [menuTarget, setMenuTarget] = useState<TextEvent>();
  const host = useBubbleHost(setMenuTarget, chrome.onRestoreDraft, onDialNumber);
  // A new row is given the whole set and deletes its own key after mounting. That changes the set
  // in place, so it causes no render by itself, and `has` answers false when the row is next
  // drawn.
  const renderItem = useCallback(
    ({ item, index }: ListRenderItemInfo<TimelineRow>) => (
      <TimelineItem
        row={item}
        index={index}
        arriving={arriving.has(item.key) ? arriving : undefined}
        host={host}
        onMeasure={heights.measure}
      />
    ),
    [arriving, heights, host],
  );

  const maxWidth = useReadableWidth();
  // Used for the footer's height and for the button's position, so the last row and the button
  // both end 12 above what the composer covers.
  const bottom = chrome.bottomInset + MARGIN;
  return (
    <FollowedRow value={seenKey}>
      <FlatList
        ref={list}
        testID="timeline"
        data={rows}
        keyExtractor={keyOf}
        renderItem={renderItem}
        getItemLayout={heights.getItemLayout}
        renderScrollComponent={scroller}
        style={{ opacity: settled ? 1 : 0 }}
        contentContainerStyle={[styles.content, { maxWidth }]}
        ListFooterComponent={<View style={{ height: bottom }} />}
        initialScrollIndex={startIndex}
        initialNumToRender={INITIAL_ROWS}
        maxToRenderPerBatch={10}
        windowSize={11}
        maintainVisibleContentPosition={keepPlace}
        keyboardShouldPersistTaps="handled"
        {...dragClosesKeyboard}
        scrollEventThrottle={16}
        onLayout={({ nativeEvent }) => anchor.onLayout(nativeEvent.layout.height)}
        onContentSizeChange={(_, height) => anchor.onContentSizeChange(height)}
        onScroll={(event) => {
          anchor.onScroll(event);
          // Offsets up to 0.5 still count as the top, so a fraction of a point doesn't make the
          // header area look scrolled under.
          onScrolledUnder(event.nativeEvent.contentOffset.y > 0.5);
        }}
        onScrollToIndexFailed={(failed) =>
          anchor.anchorFailed(failed.index, failed.averageItemLength)
        }
        onTouchStart={onTouchStart}
        onTouchEnd={onTouchEnd}
        onTouchCancel={onTouchCancel}
        {...dragEvents}
      />
      <KeyboardSticky offset={safeBottom} style={[styles.pill, { bottom }]}>
        <JumpToLatest visible={settled && !atEnd} count={unseen} onPress={anchor.jumpToEnd} />
      </KeyboardSticky>
      <MessageMenu
        target={menuTarget}
        countries={host.countries}
        onClose={() => setMenuTarget(undefined)}
      />
    </FollowedRow>
  );
}

/**
 * Builds the object that the rows get as `host`. It is also a dependency of `renderItem`, so a new
 * one draws the rows again. The memo only helps while each value in it keeps its identity, which
 * includes the `onRestore` and `onDial` that come from the caller.
 */
function useBubbleHost(
  onLongPress: BubbleHost['onLongPress'],
  onRestore: BubbleHost['onRestore'],
  onDial: BubbleHost['onDial'],
): BubbleHost {
  const today = useLocalDayClock();
  const { membershipId } = useSharedWorkspaces();
  const [failedMedia, setFailedMedia] = useState<readonly string[]>([]);
  // A path that is already listed gives back the same array, so a repeated error leaves the state,
  // and with it the host, unchanged.
  const onMediaError = useCallback(
    (path: string) => setFailedMedia((paths) => (paths.includes(path) ? paths : [...paths, path])),
    [],
  );
  const onMediaRetry = useCallback(
    (path: string) => setFailedMedia((paths) => paths.filter((failed) => failed !== path)),
    [],
  );
  const countries = useVizezShallow(countriesOf);
  const connected = useVizezState((vizez) => vizez.connected);
  const [wasConnected, setWasConnected] = useState(connected);
  // Setting state while rendering makes React render again before the rows are drawn, so they
  // don't first appear with outdated failures. The comparison has to stay: without it each render
  // would ask for another.
  if (wasConnected !== connected) {
    setWasConnected(connected);
    // What was lost with the connection is fetched again.
    if (connected && failedMedia.length > 0) setFailedMedia([]);
  }
  return useMemo(
    () => ({
      today,
      membershipId,
      countries,
      failedMedia,
      onMediaError,
      onMediaRetry,
      onLongPress,
      onRestore,
      onDial,
    }),
    [
      today,
      membershipId,
      countries,
      failedMedia,
      onMediaError,
      onMediaRetry,
      onLongPress,
      onRestore,
      onDial,
    ],
  );
}

/**
 * `flexGrow` with `flex-end` puts a conversation shorter than the screen at the bottom, next to
 * the composer.
 */
const styles = StyleSheet.create({
  content: {
    flexGrow: 1,
    width: '100%',
    alignSelf: 'center',
    justifyContent: 'flex-end',
    paddingTop: MARGIN,
    paddingHorizontal: threadMetrics.gutter,
  },
  pill: { position: 'absolute', left: 0, right: 0, alignItems: 'center' },
});
