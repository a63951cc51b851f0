import { useCallback, useRef, useState } from 'react';
import type { NativeScrollEvent } from 'react-native';

/** A finger at rest moves the list by less. */
const SLOP = 4;

/** Whether the list has left its top, and whether "New contact" has room for its label. */
export function useListScroll() {
  const [scrolled, setScrolled] = useState(false);
  const [expanded, setExpanded] = useState(true);
  const lastOffset = useRef(0);
  const onScroll = useCallback(
    (event: { nativeEvent: Pick<NativeScrollEvent, 'contentOffset'> }) => {
      const { y } = event.nativeEvent.contentOffset;
      const moved = y - lastOffset.current;
      lastOffset.current = y;
      if (y <= 0 || moved < -SLOP) setExpanded(true);
      else if (moved > SLOP) setExpanded(false);
      setScrolled(y > 0);
    },
    [],
  );
  return { scrolled, expanded, onScroll };
}
