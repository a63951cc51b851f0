/*
 * Lays out the button, track and times of one recording and converts between two clocks. The
 * shared playback counts seconds from the start of the file, while what is shown counts from
 * `playbackOffsetMs`. Positions lose the offset on the way in, and `seekTo` adds it back for both
 * skips and drags. Without a recording only the bars are left.
 */
import { memo } from 'react';
import { StyleSheet, View } from 'react-native';
import { clamp, type RecordingSpeechActivity } from '@/domain';
import { elapsedLabel } from '@/presentation';
import { T } from '@/ui';
import { seekPlayback, togglePlayback, usePlayback } from '../player/sharedPlayback';
import type { SpeechSegment } from '../voiceprint/segmentTimes';
import { voiceprintSegments } from '../voiceprint/voiceprintSegments';
import { PlayButton } from './PlayButton';
import { playerSizes, type PlayerSize } from './playerSizes';
import { SeekTrack } from './SeekTrack';

export type VoiceprintPlayerProps = {
  segments?: readonly SpeechSegment[];
  speechActivity?: RecordingSpeechActivity;
  /** Without the offset. */
  durationSeconds: number;
  /** How much of the file lies before the call can be heard. It is neither shown nor played. */
  playbackOffsetMs?: number;
  /** Without it there are only the bars. */
  recording?: { url: string };
  size: PlayerSize;
};

const ROW_GAP = 10;

/**
 * `memo` compares props by identity, so a `recording` or `segments` made anew by the parent
 * renders it again. Playback changes still arrive through the hook.
 */
export const VoiceprintPlayer = memo(function VoiceprintPlayer({
  segments,
  speechActivity,
  durationSeconds,
  playbackOffsetMs,
  recording,
  size,
}: VoiceprintPlayerProps) {
  const playback = usePlayback(recording?.url);
  const durationMs = durationSeconds * 1000;
  const timed = voiceprintSegments(segments, durationMs, speechActivity, playbackOffsetMs);
  // Must stay below `usePlayback`, since a hook can't be skipped on some renders.
  if (!timed && !recording) return null;

  const offset = (playbackOffsetMs ?? 0) / 1000;
  // Before playback starts the position can be 0, which an offset of 6 would turn into -6.
  const position = Math.max(0, playback.position - offset);
  // The file's own duration wins once known: 66 less an offset of 6 gives 60, even if the record
  // says 59. While it is 0, `durationSeconds` stands in.
  const length = Math.max(0, playback.duration - offset) || durationSeconds;
  const times = [position, length].map((seconds) => elapsedLabel(0, seconds * 1000));
  // Clamps in call time before adding the offset. A drag to half of 60 seconds asks for 30 and
  // seeks to 36 when the offset is 6.
  const seekTo = (url: string, seconds: number) =>
    seekPlayback(url, offset + clamp(seconds, 0, length), offset);

  // Progress stays undefined until the player has started and whenever the length is 0, which also
  // avoids dividing by zero. The visible times are hidden from screen readers because the button
  // already speaks them.
  return (
    <View style={styles.player}>
      {!timed && (
        <T variant="labelMedium" color="labelSecondary" style={styles.caption}>
          Waveform unavailable
        </T>
      )}
      <View style={styles.row}>
        {recording && (
          <PlayButton
            playing={playback.playing}
            loading={playback.loading}
            size={size}
            position={times.join(' of ')}
            onSkip={(seconds) => seekTo(recording.url, position + seconds)}
            onPress={() => togglePlayback(recording.url, offset)}
          />
        )}
        <SeekTrack
          segments={timed}
          durationMs={durationMs}
          size={size}
          progress={playback.started && length > 0 ? position / length : undefined}
          onSeek={recording && ((share) => seekTo(recording.url, share * length))}
        />
      </View>
      {recording && (size === 'sheet' || !timed) && (
        <View aria-hidden testID="playhead-times" style={styles.times}>
          {times.map((time, side) => (
            <T key={side} variant="labelMedium" color="labelSecondary" tabular>
              {time}
            </T>
          ))}
        </View>
      )}
    </View>
  );
});

const styles = StyleSheet.create({
  player: { gap: 2 },
  caption: { marginBottom: 6 },
  row: { flexDirection: 'row', alignItems: 'center', gap: ROW_GAP },
  times: {
    flexDirection: 'row',
    justifyContent: 'space-between',
    paddingLeft: playerSizes.sheet.button + ROW_GAP,
  },
});
