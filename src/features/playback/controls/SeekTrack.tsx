/*
 * Shows progress as voice bars or a plain line, and turns a sideways drag into a seek. The
 * measured width decides how many bars fit, and the bars decide which width counts for the drag,
 * so the finger and the bar beneath it stand for the same share. During a drag its share replaces
 * the playback progress; `onSeek` hears of it at release.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { clamp } from '@/domain';
import { Pressable } from '@/platform/pressable';
import { useTokens } from '@/ui';
import { callVoiceprint } from '../voiceprint/callVoiceprint';
import type { SpeechSegment } from '../voiceprint/segmentTimes';
import { Voiceprint } from '../voiceprint/Voiceprint';
import { playerSizes, type PlayerSize } from './playerSizes';
import { useSeekDrag } from './useSeekDrag';

const BAR_WIDTH = 3;
const BAR_GAP = 2;

type SeekTrackProps = {
  /** Without them the track is a plain line. */
  segments: readonly SpeechSegment[] | undefined;
  durationMs: number;
  size: PlayerSize;
  progress: number | undefined;
  /** Takes the share of the length that a drag ended at. */
  onSeek?: (share: number) => void;
};

/** As many bars as fit its width. */
export function SeekTrack({ segments, durationMs, size, progress, onSeek }: SeekTrackProps) {
  const { track: height, mostBars } = playerSizes[size];
  const [width, setWidth] = useState(0);
  // The last bar has no gap after it, so one gap is added before dividing: a width of 98 gives 100
  // / 5 = 20 bars, and 97 gives 19. Before the first layout the width is 0 and so is the count.
  const count = clamp(Math.floor((width + BAR_GAP) / (BAR_WIDTH + BAR_GAP)), 0, mostBars);
  const bars = callVoiceprint(segments, durationMs, count);
  // Bars can end short of the track: on a sheet 100 wide, 20 bars take 98, and a drag to 98
  // already means the end.
  const drag = useSeekDrag({
    width: bars ? count * (BAR_WIDTH + BAR_GAP) - BAR_GAP : width,
    onSeek: (share) => onSeek?.(share),
  });
  // A share of 0 is a real position at the left edge, so only `undefined` falls back to the
  // progress.
  const shown = drag.share ?? progress;
  // The drawing ignores touches so that they land on the full-width surface, from whose left edge
  // `useSeekDrag` measures.
  return (
    <View
      testID="recording-track"
      aria-hidden
      {...(onSeek && drag.handlers)}
      onLayout={({ nativeEvent }) => setWidth(nativeEvent.layout.width)}
      collapsable={false}
      style={[styles.track, { height }]}
    >
      {/* A touch that a pressable card around the track had taken could no longer become a drag. */}
      <Pressable
        accessible={false}
        tabIndex={-1}
        style={[styles.surface, !onSeek && styles.untouched]}
      >
        <View style={styles.untouched}>
          {bars && (
            <Voiceprint
              bars={bars}
              height={height}
              barWidth={BAR_WIDTH}
              gap={BAR_GAP}
              progress={shown}
            />
          )}
          {!segments && <FlatTrack progress={shown} />}
        </View>
      </Pressable>
    </View>
  );
}

/**
 * Clamping keeps the filled part inside the line; a progress of 0.456 fills 46%.
 */
function FlatTrack({ progress = 0 }: { progress?: number }) {
  const { colors } = useTokens();
  const percent = Math.round(clamp(progress, 0, 1) * 100);
  return (
    <View style={[styles.line, { backgroundColor: colors.fill }]}>
      <View style={[styles.line, { width: `${percent}%`, backgroundColor: colors.tint }]} />
    </View>
  );
}

const styles = StyleSheet.create({
  track: { flex: 1, minWidth: 0 },
  surface: { flex: 1, justifyContent: 'center' },
  untouched: { pointerEvents: 'none' },
  line: { height: 3, borderRadius: 1.5 },
});
