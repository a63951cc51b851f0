/*
 * Draws one row of the timeline, an optional stamp above a call card or a text bubble, and reports
 * its measured height, which includes the space above it.
 */
import { memo, useEffect, useState } from 'react';
import { View } from 'react-native';
import { MessageBubble, type BubbleHost } from '../bubbles/MessageBubble';
import { CallTimelineCard } from '../cards/CallTimelineCard';
import { spaceAbove } from './rowHeights';
import type { TimelineRow } from './timelineRows';
import { TimelineStamp } from './TimelineStamp';

type TimelineItemProps = {
  row: TimelineRow;
  index: number;
  /** Given to a new row, which takes itself out: drawn again after a scroll, it doesn't enter again. */
  arriving?: Set<string>;
  host: BubbleHost;
  onMeasure(key: string, index: number, height: number): void;
};

export const TimelineItem = memo(function TimelineItem({
  row,
  index,
  arriving,
  host,
  onMeasure,
}: TimelineItemProps) {
  const { key, event, stamp, position, footer } = row;
  // Fixed at the first render. Later ones may get no `arriving`, since the key is gone from the
  // set by then, but the bubble keeps the value it began with.
  const [entering] = useState(arriving !== undefined);
  // `void` discards the boolean from `delete`, as an effect may return nothing but a cleanup
  // function.
  useEffect(() => void arriving?.delete(key), [arriving, key]);
  return (
    <View
      style={{ paddingTop: spaceAbove[row.spacing] }}
      onLayout={({ nativeEvent }) => onMeasure(key, index, nativeEvent.layout.height)}
    >
      {stamp && <TimelineStamp stamp={stamp} today={host.today} />}
      {event.call ? (
        <CallTimelineCard call={event.call} stamped={stamp !== undefined} />
      ) : (
        <MessageBubble
          message={event}
          position={position}
          footer={footer}
          entering={entering}
          host={host}
        />
      )}
    </View>
  );
});
