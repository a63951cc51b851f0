import type { FlatList, NativeScrollEvent } from 'react-native';
import { createReaderActivity, READER_PAUSE_MS } from './readerActivity';

const END_SLOP_PX = 72;
const LANDING_MS = { instant: 32, animated: 450 };
const LANDING_RETRIES = 4;
const LANDING_TOLERANCE_PX = 2;
const SCROLL_LANDING_MS = 300;
const SHOW_AFTER_MS = 400;
const ANCHOR_VIEW_OFFSET_PX = 8;
const INDEX_RETRIES = 5;
const REVEAL_HOLD_MS = 2000;

export type AnchorInputs = {
  list: Pick<FlatList, 'scrollToOffset' | 'scrollToIndex'> | null;
  /** The row of the call that the conversation was opened for, or -1. */
  anchorIndex: number;
  rowCount: number;
  lastKey: string | undefined;
  /** The last row is a text of the reader's. */
  newestOutgoing: boolean;
  setAtEnd(atEnd: boolean): void;
  setSettled(settled: boolean): void;
  setSeenKey(key: string | undefined): void;
};

type Reported<Field extends keyof NativeScrollEvent> = {
  nativeEvent: Pick<NativeScrollEvent, Field>;
};

export type TimelineAnchor = ReturnType<typeof createChatAnchor>;

/**
 * Decides where a timeline scrolls to. It is `pinned` while the reader follows the newest row;
 * `followed` is the last row that it has acted on.
 */
export function createChatAnchor(pinned: boolean, followed: string | undefined) {
  const reader = createReaderActivity();
  const size = { content: 0, viewport: 0, inset: 0 };
  /** Where the list is or was last sent, and where it last said that it is. */
  let offset = 0;
  let observed = 0;
  let settled = false;
  let pendingAnchor: number | undefined;
  let revealHeldUntil = 0;
  let retries = 0;
  let landing: ReturnType<typeof setTimeout> | undefined;
  let anchorFrame: number | undefined;
  let synced: AnchorInputs | undefined;

  function inputs(): AnchorInputs {
    if (!synced) throw new Error('Conversation anchor has not been synchronized');
    return synced;
  }

  const isMeasured = () => size.content > 0 && size.viewport > 0;
  const endOffset = () => Math.max(0, size.content + size.inset - size.viewport);
  const isAtEnd = () => endOffset() - offset < END_SLOP_PX;
  const mayFollow = () => pinned && reader.isIdle();

  function refreshEnd() {
    const { setAtEnd, setSeenKey, lastKey } = inputs();
    setAtEnd(isAtEnd());
    if (isAtEnd()) setSeenKey(lastKey);
  }

  function pinIfAtEnd() {
    pinned = isAtEnd();
    if (pinned) dropReveal();
    refreshEnd();
  }

  function toEnd(animated: boolean) {
    offset = endOffset();
    inputs().list?.scrollToOffset({ offset, animated });
  }

  function toAnchor(index: number) {
    const { list, rowCount } = inputs();
    // Rows may have gone since it was asked for, and the list throws at an index it doesn't have.
    if (index >= rowCount) return;
    const viewOffset = ANCHOR_VIEW_OFFSET_PX;
    list?.scrollToIndex({ index, animated: false, viewPosition: 0, viewOffset });
  }

  function cancelFrame() {
    if (anchorFrame !== undefined) cancelAnimationFrame(anchorFrame);
    anchorFrame = undefined;
  }

  function toAnchorNextFrame(index: number) {
    cancelFrame();
    anchorFrame = requestAnimationFrame(() => {
      toAnchor(index);
      // With the end in sight too, what comes next is followed.
      setLanding(LANDING_MS.animated, pinIfAtEnd);
    });
  }

  function dropReveal() {
    pendingAnchor = undefined;
    revealHeldUntil = 0;
    cancelFrame();
  }

  function show() {
    if (settled) return;
    settled = true;
    inputs().setSettled(true);
    if (!pinned) pinIfAtEnd();
  }

  function setLanding(delay: number, step: () => void) {
    clearTimeout(landing);
    landing = setTimeout(step, delay);
  }

  /** Rows change their heights while the list moves, so that a scroll to the end can fall short. */
  function landAtEnd(delay: number, then?: () => void, attempt = 0) {
    setLanding(delay, () => {
      const short = endOffset() - observed > LANDING_TOLERANCE_PX;
      if (!short || attempt >= LANDING_RETRIES || !mayFollow()) return then?.();
      toEnd(false);
      landAtEnd(LANDING_MS.instant, then, attempt + 1);
    });
  }

  function goToEnd(animated: boolean, then?: () => void) {
    toEnd(animated);
    landAtEnd(animated ? LANDING_MS.animated : LANDING_MS.instant, then);
  }

  /** Puts the list, still unseen, where it is to be first seen. */
  function settle() {
    if (!isMeasured()) return;
    const target = pendingAnchor ?? inputs().anchorIndex;
    if (target < 0) return goToEnd(false, show);
    toAnchor(target);
    setLanding(LANDING_MS.instant, show);
  }

  function follow() {
    if (!settled) return settle();
    const { lastKey, newestOutgoing } = inputs();
    const arrived = lastKey !== followed;
    if (arrived && newestOutgoing) {
      dropReveal();
      pinned = true;
    }
    if (pendingAnchor !== undefined) {
      toAnchor(pendingAnchor);
      pendingAnchor = undefined;
      // The rows that have just come are placed by guesses until they are measured.
      revealHeldUntil = Date.now() + REVEAL_HOLD_MS;
      return;
    }
    followed = lastKey;
    if (mayFollow()) goToEnd(arrived);
    refreshEnd();
  }

  function jumpToEnd() {
    dropReveal();
    pinned = true;
    goToEnd(true);
    refreshEnd();
  }

  function resize(part: keyof typeof size, height: number) {
    size[part] = height;
    follow();
  }

  return {
    sync: (latest: AnchorInputs) => void (synced = latest),

    start() {
      const latest = setTimeout(show, SHOW_AFTER_MS);
      return () => {
        clearTimeout(latest);
        clearTimeout(landing);
        cancelFrame();
      };
    },

    jumpToEnd,

    revealCard(index: number) {
      pinned = false;
      reader.dragging = false;
      pendingAnchor = index;
      retries = 0;
      revealHeldUntil = Date.now() + REVEAL_HOLD_MS;
      toAnchorNextFrame(index);
    },

    /**
     * The linked call was placed by guesses for the rows around it, which are only now drawn. It is
     * held for as long as they keep coming, which on a slow phone is a while.
     */
    onRowMeasured() {
      if (Date.now() >= revealHeldUntil) return;
      revealHeldUntil = Date.now() + REVEAL_HOLD_MS;
      toAnchorNextFrame(inputs().anchorIndex);
    },

    revealArrival(index: number) {
      if (mayFollow() && index === inputs().rowCount - 1) jumpToEnd();
    },

    anchorFailed(index: number, averageItemLength: number) {
      const { list, anchorIndex } = inputs();
      // With nothing to reveal it was the list's own start index, which gives way to the end.
      if (pinned && anchorIndex < 0 && pendingAnchor === undefined) {
        if (isMeasured()) goToEnd(false);
      } else if (averageItemLength > 0 && retries < INDEX_RETRIES) {
        retries += 1;
        list?.scrollToOffset({ offset: averageItemLength * index, animated: false });
        toAnchorNextFrame(index);
      }
    },

    onLayout: (height: number) => resize('viewport', height),
    onContentSizeChange: (height: number) => resize('content', height),
    onContentInsetChange({ bottom = 0 }: { bottom?: number }) {
      if (bottom !== size.inset) resize('inset', bottom);
    },

    onScroll({ nativeEvent }: Reported<'contentSize' | 'layoutMeasurement' | 'contentOffset'>) {
      size.content = nativeEvent.contentSize.height;
      size.viewport = nativeEvent.layoutMeasurement.height;
      offset = observed = nativeEvent.contentOffset.y;
      if (!settled) return;
      if (reader.dragging) {
        reader.scrolled();
        pinIfAtEnd();
      } else if (!pinned) refreshEnd();
      else if (!isAtEnd()) landAtEnd(SCROLL_LANDING_MS);
    },

    gesture: {
      onTouchStart() {
        dropReveal();
        reader.touch();
      },
      onTouchEnd() {
        reader.letGo();
        if (settled) landAtEnd(READER_PAUSE_MS + LANDING_MS.instant, refreshEnd);
      },
      onTouchCancel: reader.letGo,
      onScrollBeginDrag() {
        dropReveal();
        reader.dragging = true;
      },
      onScrollEndDrag({ nativeEvent }: Reported<'velocity'>) {
        if (reader.dragging) pinIfAtEnd();
        if (!nativeEvent.velocity?.y) reader.dragging = false;
      },
      onMomentumScrollEnd() {
        if (reader.dragging) pinIfAtEnd();
        reader.dragging = false;
      },
    },
  };
}
