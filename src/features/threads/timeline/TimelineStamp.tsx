/*
 * Draws the day and time above a row, followed by the line's mark when `useLineMark` gives one.
 */
import { memo } from 'react';
import { StyleSheet, View } from 'react-native';
import { LineMarkGlyph } from '@/features/lines';
import { joinPresent, stampDay, stampTime } from '@/presentation';
import { T } from '@/ui';
import { threadMetrics } from '../threadMetrics';
import { useLineMark } from '../useLineMark';
import type { Stamp } from './timelineRows';

/**
 * `as const` keeps the literal types, which would otherwise widen to `string`.
 */
const look = { variant: 'labelMedium', color: 'labelSecondary', weight: '500' } as const;

export const TimelineStamp = memo(function TimelineStamp({
  stamp,
  today,
}: {
  stamp: Stamp;
  today: number;
}) {
  const mark = useLineMark(stamp.lineId);
  // `today` comes in as a prop, so a memoised stamp is drawn again when it changes and its day can
  // follow.
  const [day, time] = [stampDay(stamp.at, today), stampTime(stamp.at)];
  // The dots are for the eye, so the label repeats day and time without them. The second dot
  // appears only when a mark follows.
  return (
    <View style={styles.stamp}>
      <T {...look} tabular role="note" aria-label={`${day} ${time}`}>
        {`${day} · ${time}${mark ? ' ·' : ''}`}
      </T>
      {mark && (
        <View
          accessible
          role="group"
          aria-label={joinPresent([mark.account?.name, mark.label], ', ')}
          style={styles.line}
        >
          <LineMarkGlyph mark={mark} size={12} />
          <T {...look} numberOfLines={1} style={{ flexShrink: 1 }}>
            {mark.label}
          </T>
        </View>
      )}
    </View>
  );
});

/**
 * Shrinking lets a long line label be cut to one line within the row.
 */
const styles = StyleSheet.create({
  stamp: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 4,
    paddingHorizontal: 16,
    paddingBottom: threadMetrics.stampBelow,
  },
  line: { flexDirection: 'row', alignItems: 'center', gap: 4, flexShrink: 1 },
});
