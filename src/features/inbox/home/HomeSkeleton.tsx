/*
 * Draws placeholders for Home's contacts strip, title and five rows, with sizes and styles
 * borrowed from the real strip and rows so that little shifts when the content arrives. The one
 * timer sits in the title placeholder, which swaps its bar for a loading indicator when the wait
 * gets long.
 */
import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import {
  avatarCaptionGap,
  avatarSize,
  Enter,
  LoadingIndicator,
  SegmentedRow,
  Skeleton,
  SkeletonBlock,
} from '@/ui';
import { stripSlotWidth, useStripLayout } from '../rows/HomeContactsStrip';
import { tileStyles } from '../rows/PersonTile';

const LABEL = 'Loading your calls and texts';
/** A wait shorter than this is not worth a moving thing. */
const SPINNER_AFTER_MS = 1500;

/**
 * Each pair is one row: the upper bar's width, then the lower one's. The number of pairs is also
 * the number of rows and decides which row is marked as last, so adding or removing a pair here is
 * enough.
 */
const barWidths = [
  ['46%', '78%'],
  ['58%', '64%'],
  ['38%', '72%'],
  ['52%', '58%'],
  ['44%', '68%'],
] as const;

/** Home's shapes, where its content will be. */
export function HomeSkeleton({ strip = true }: { strip?: boolean }) {
  return (
    <Skeleton label={LABEL}>
      {strip && <StripPlaceholder />}
      <TitlePlaceholder />
      {barWidths.map(([first, second], place) => (
        <View key={place} style={tileStyles.place}>
          <SegmentedRow
            first={place === 0}
            last={place === barWidths.length - 1}
            contentStyle={[tileStyles.content, { paddingRight: 60 }]}
          >
            <Disc size={avatarSize.row} />
            <View style={styles.bars}>
              <SkeletonBlock width={first} height={14} radius={7} />
              <SkeletonBlock width={second} height={12} />
            </View>
            <View style={styles.time}>
              <SkeletonBlock width={28} height={10} radius={5} />
            </View>
          </SegmentedRow>
        </View>
      ))}
    </Skeleton>
  );
}

function Disc({ size }: { size: number }) {
  // Half the size as radius turns the square into a circle: 40 wide gets a radius of 20.
  return <SkeletonBlock width={size} height={size} radius={size / 2} />;
}

function StripPlaceholder() {
  // The length of this list goes to the layout hook as well, so gap and inset are worked out for
  // the same five slots that are drawn. What still doesn't fit the width is cut off by the strip's
  // hidden overflow.
  const slots = [0, 1, 2, 3, 4];
  const { inset, gap } = useStripLayout(slots.length);
  return (
    <>
      <View style={styles.stripTitle}>
        <SkeletonBlock width={112} height={20} radius={10} />
      </View>
      <View style={[styles.strip, { gap, paddingHorizontal: inset }]}>
        {slots.map((slot) => (
          <View key={slot} style={styles.slot}>
            <Disc size={avatarSize.strip} />
            <View style={{ paddingVertical: 3 }}>
              <SkeletonBlock width={40} height={10} radius={5} />
            </View>
          </View>
        ))}
      </View>
    </>
  );
}

function TitlePlaceholder() {
  const [waited, setWaited] = useState(false);
  // The empty dependency list starts one timer for each mount. The cleanup stops it when the
  // content comes sooner, so no state is set on a title that is gone.
  useEffect(() => {
    const timer = setTimeout(() => setWaited(true), SPINNER_AFTER_MS);
    return () => clearTimeout(timer);
  }, []);
  // The box is 46 high either way and holds its content at the bottom, so the swap doesn't move
  // the rows beneath it. Less padding makes room for the indicator: 46 - 12 leaves 34 for the bar,
  // 46 - 4 leaves 42.
  return (
    <View style={[styles.title, { paddingBottom: waited ? 4 : 12 }]}>
      {waited ? (
        <Enter style={{ alignSelf: 'center' }}>
          <LoadingIndicator size="small" label={LABEL} />
        </Enter>
      ) : (
        <SkeletonBlock width={48} height={12} />
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  stripTitle: { minHeight: 48, justifyContent: 'center', paddingStart: 24 },
  strip: { flexDirection: 'row', overflow: 'hidden', paddingBottom: 2 },
  slot: { width: stripSlotWidth, alignItems: 'center', gap: avatarCaptionGap },
  title: { height: 46, justifyContent: 'flex-end', paddingHorizontal: 32 },
  bars: { flex: 1, gap: 8 },
  time: { alignSelf: 'flex-start', marginTop: 5 },
});
