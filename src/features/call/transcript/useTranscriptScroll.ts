/*
 * Connects a scroll view to the rules that keep a transcript at its end. Layout, size and scroll
 * events go through measure, which passes them to the rules first and then derives the hidden
 * edges and the call for earlier turns from the updated measures. Drag events go to the rules
 * directly, and changes of reading come back through onReadingChange into React state.
 */
import { useEffect, useLayoutEffect, useRef, useState } from 'react';
import type {
  LayoutChangeEvent,
  NativeScrollEvent,
  NativeSyntheticEvent,
  ScrollView,
} from 'react-native';
import { useDragEvents } from '@/platform/dragEvents';
import { onForeground } from '@/platform/foreground';
import { shallowEqual } from '@/state';
import { createTranscriptScroll, hiddenEdges, nearsStart } from './transcriptScroll';

type ScrollEvent = NativeSyntheticEvent<NativeScrollEvent>;

const SETTLE_MS = 1200;
/** A faster release is a fling, which ends with its momentum. */
const FLING_VELOCITY = 0.05;

/**
 * Used until the layout effect configures the list: with enabled false, no frame is requested.
 */
const standBy = {
  requestFrame: (callback: () => void) => requestAnimationFrame(callback),
  cancelFrame: (handle: number) => cancelAnimationFrame(handle),
  enabled: () => false,
  scrollToEnd: () => false,
};

const placeOf = ({ nativeEvent }: ScrollEvent) =>
  [nativeEvent.contentOffset.y, nativeEvent.contentSize.height] as const;

/** Joins a list to the rules by which it follows the newest words. */
export function useTranscriptScroll(enabled: boolean, live: boolean, onNearStart?: () => void) {
  const list = useRef<ScrollView>(null);
  const [scroll] = useState(() => createTranscriptScroll(standBy));
  const [reading, setReading] = useState(false);
  const [edges, setEdges] = useState({ above: false, below: false });

  useLayoutEffect(() => {
    // Reset goes first, so that the old frame is cancelled and the old reading ended before
    // configure starts to follow again.
    scroll.reset();
    scroll.configure({
      ...standBy,
      enabled: () => enabled,
      scrollToEnd(animated) {
        list.current?.scrollToEnd({ animated });
        return list.current !== null;
      },
      onReadingChange(next) {
        setReading(next);
        // A jump to the latest words ends reading without passing through measure, so the edges
        // are set here too.
        setEdges(hiddenEdges(scroll.measures, next));
      },
    });
  }, [enabled, scroll]);

  useEffect(() => {
    scroll.activate();
    const settling = setTimeout(scroll.settled, SETTLE_MS);
    const stopResuming = onForeground(scroll.resumed);
    return () => {
      clearTimeout(settling);
      stopResuming();
      scroll.dispose();
    };
  }, [scroll]);

  function measure(tell: () => void) {
    tell();
    const next = hiddenEdges(scroll.measures, scroll.isReading());
    // Returning the shown object when nothing differs spares a render on most scroll events.
    setEdges((shown) => (shallowEqual(shown, next) ? shown : next));
    if (nearsStart(scroll.measures, scroll.isReading())) onNearStart?.();
  }

  const drags = useDragEvents({
    onScrollBeginDrag: scroll.touchStarted,
    onScrollEndDrag(event) {
      const flung = Math.abs(event.nativeEvent.velocity?.y ?? 0) > FLING_VELOCITY;
      // After a fling the touch stays open until momentum ends, so nothing follows meanwhile:
      // velocity 0.3 goes to scrolled, 0.02 to touchEnded.
      (flung ? scroll.scrolled : scroll.touchEnded)(...placeOf(event));
    },
    onMomentumScrollEnd: (event) => scroll.touchEnded(...placeOf(event)),
  });

  const props = {
    ...drags,
    ref: list,
    scrollEventThrottle: 32,
    onLayout: ({ nativeEvent }: LayoutChangeEvent) =>
      measure(() => scroll.viewportChanged(nativeEvent.layout.height)),
    onContentSizeChange: (_width: number, height: number) =>
      measure(() => scroll.contentChanged(height, live)),
    onScroll: (event: ScrollEvent) => measure(() => scroll.scrolled(...placeOf(event))),
  };
  return { reading, edges, jumpToLatest: scroll.jumpToLatest, props };
}
