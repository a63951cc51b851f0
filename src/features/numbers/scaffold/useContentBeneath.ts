/*
 * Tells whether content is hidden below the visible part of a scroller. The three listeners each
 * bring one measure, and the answer is worked out again after each of them.
 */
import { useRef, useState } from 'react';
import type { ScrollViewProps } from 'react-native';

type Measures = { offset: number; viewport: number; content: number };

/** Whether more than the content's empty tail lies below what can be seen. */
export function useContentBeneath(tail: number) {
  const [beneath, setBeneath] = useState(false);
  // A ref, because a measure by itself needn't cause a render; the state changes when the answer
  // does.
  const measures = useRef<Measures>({ offset: 0, viewport: 0, content: 0 });

  function measure(change: Partial<Measures>) {
    // With content 1000, tail 40 and viewport 600, offset 0 gives 960 > 601, so something is
    // beneath. At offset 360 it is 600 > 601, which is false. The extra 1 absorbs rounding, and a
    // viewport of 0 means not yet measured.
    const { offset, viewport, content } = Object.assign(measures.current, change);
    setBeneath(viewport > 0 && content - tail - offset > viewport + 1);
  }

  const listeners: Pick<ScrollViewProps, 'onScroll' | 'onLayout' | 'onContentSizeChange'> = {
    onScroll: ({ nativeEvent }) => measure({ offset: nativeEvent.contentOffset.y }),
    onLayout: ({ nativeEvent }) => measure({ viewport: nativeEvent.layout.height }),
    onContentSizeChange: (_width, content) => measure({ content }),
  };
  return { beneath, listeners };
}
