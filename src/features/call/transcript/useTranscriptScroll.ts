import { useEffect, useLayoutEffect, useRef, useState } from 'react';
import type {
  FlatList,
  LayoutChangeEvent,
  NativeScrollEvent,
  NativeSyntheticEvent,
} from 'react-native';
import { useDragEvents } from '@/platform/dragEvents';
import { onForeground } from '@/platform/foreground';
import type { TranscriptTurn } from '@/presentation';
import { shallowEqual } from '@/state';
import { createTranscriptScroll, hiddenEdges } from './transcriptScroll';

type ScrollEvent = NativeSyntheticEvent<NativeScrollEvent>;

const SETTLE_MS = 1200;
/** A faster release is a fling, which ends with its momentum. */
const FLING_VELOCITY = 0.05;

const standBy = {
  requestFrame: (callback: () => void) => requestAnimationFrame(callback),
  cancelFrame: (handle: number) => cancelAnimationFrame(handle),
  enabled: () => false,
  scrollToEnd: () => false,
};

const offsetOf = ({ nativeEvent }: ScrollEvent) => nativeEvent.contentOffset.y;

/** Joins a list to the rules by which it follows the newest words. */
export function useTranscriptScroll(enabled: boolean, live: boolean) {
  const list = useRef<FlatList<TranscriptTurn>>(null);
  const [scroll] = useState(() => createTranscriptScroll(standBy));
  const [reading, setReading] = useState(false);
  const [edges, setEdges] = useState({ above: false, below: false });

  useLayoutEffect(() => {
    scroll.reset();
    scroll.configure({
      ...standBy,
      enabled: () => enabled,
      scrollToEnd(animated) {
        // The list's own end is a guess from its rows, and lags behind a growing last turn.
        const { content, viewport } = scroll.measures;
        list.current?.scrollToOffset({ offset: Math.max(0, content - viewport), animated });
        return list.current !== null;
      },
      onReadingChange(next) {
        setReading(next);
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
    setEdges((shown) => (shallowEqual(shown, next) ? shown : next));
  }

  const drags = useDragEvents({
    onScrollBeginDrag: scroll.touchStarted,
    onScrollEndDrag(event) {
      const flung = Math.abs(event.nativeEvent.velocity?.y ?? 0) > FLING_VELOCITY;
      (flung ? scroll.scrolled : scroll.touchEnded)(offsetOf(event));
    },
    onMomentumScrollEnd: (event) => scroll.touchEnded(offsetOf(event)),
  });

  const props = {
    ...drags,
    ref: list,
    scrollEventThrottle: 32,
    onLayout: ({ nativeEvent }: LayoutChangeEvent) =>
      measure(() => scroll.viewportChanged(nativeEvent.layout.height)),
    onContentSizeChange: (_width: number, height: number) =>
      measure(() => scroll.contentChanged(height, live)),
    onScroll: (event: ScrollEvent) => measure(() => scroll.scrolled(offsetOf(event))),
  };
  return { reading, edges, jumpToLatest: scroll.jumpToLatest, props };
}
