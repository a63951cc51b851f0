/*
 * Fills a timeline that has no events, with grey bubbles while data may still come, and then with
 * a note that a new conversation begins here.
 */
import { View } from 'react-native';
import { formatVizezNumber, isNumberName } from '@/domain';
import { compactLineIdentity } from '@/presentation';
import { EmptyState, Skeleton, SkeletonBlock } from '@/ui';
import { useVizezState } from '@/workspace';
import { bubbleHeight, sideOf, threadMetrics } from '../threadMetrics';
import { useKnownLine } from '../useLineMark';

export type TimelineEmptyProps = { name: string; lineId: string };

export function TimelineEmpty({ name, lineId }: TimelineEmptyProps) {
  const line = useKnownLine(lineId);
  // Unfinished hydration counts only while connected. Offline it could last as long as the
  // connection is away, and the placeholder with it.
  const loading = useVizezState(
    (vizez) => vizez.loading || (vizez.connected && vizez.hydrationState !== 'fresh'),
  );
  if (loading) return <ThreadSkeleton />;
  return (
    <EmptyState
      glyph="chat"
      title={isNumberName(name) ? formatVizezNumber(name) : name}
      detail={`New conversation on ${line ? compactLineIdentity(line) : 'this line'}`}
    />
  );
}

/**
 * The widths serve as React keys below, so no two may be equal. One line makes a bubble 42 high,
 * two make it 64.
 */
const bubbles = [
  { outgoing: false, width: 196, lines: 1 },
  { outgoing: true, width: 168, lines: 1 },
  { outgoing: false, width: 236, lines: 2 },
  { outgoing: true, width: 132, lines: 1 },
];

function ThreadSkeleton() {
  // The column's gap already leaves 6 below the stamp, so its margin adds the 4 still missing from
  // the 10 of `stampBelow`.
  const { gap, stampBelow, radius } = threadMetrics;
  return (
    <Skeleton label="Loading">
      <View style={{ gap }}>
        <View style={{ alignSelf: 'center', marginBottom: stampBelow - gap }}>
          <SkeletonBlock width={112} height={12} />
        </View>
        {bubbles.map(({ outgoing, width, lines }) => (
          <View key={width} style={{ alignSelf: sideOf(outgoing) }}>
            <SkeletonBlock width={width} height={bubbleHeight(lines)} radius={radius} />
          </View>
        ))}
      </View>
    </Skeleton>
  );
}
