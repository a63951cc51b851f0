import type { ScrollViewProps } from 'react-native';

export type DragEvents = Pick<
  ScrollViewProps,
  'onScrollBeginDrag' | 'onScrollEndDrag' | 'onMomentumScrollBegin' | 'onMomentumScrollEnd'
>;

/** The properties by which a vertical list or scroll view reports the reader's drags and flings. */
export function useDragEvents(events: DragEvents): ScrollViewProps {
  return events;
}
