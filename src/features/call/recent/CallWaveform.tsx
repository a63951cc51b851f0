/*
 * Draws a strip of bars for the latest speakers, as many as the measured width holds. The memo
 * spares it a render while the turns array stays the same.
 */
import { memo, useState } from 'react';
import { View } from 'react-native';
import { Voiceprint } from '@/features/playback';
import { speakerTimeline, type TranscriptTurn } from '@/presentation';

const HEIGHT = 32;
const BAR = 3;
const GAP = 2;

/** Who has spoken lately, a bar for each word. */
export const CallWaveform = memo(function CallWaveform({
  turns,
}: {
  turns: readonly TranscriptTurn[];
}) {
  // Zero until the first layout, and nothing is drawn till then. The last bar needs no gap after
  // it, so one is added to the width: 100 gives floor(102 / 5) = 20 bars, which take 98.
  const [count, setCount] = useState(0);
  return (
    <View
      onLayout={({ nativeEvent }) =>
        setCount(Math.floor((nativeEvent.layout.width + GAP) / (BAR + GAP)))
      }
      style={{ height: HEIGHT, overflow: 'hidden' }}
    >
      {count > 0 && (
        <Voiceprint bars={speakerTimeline(turns, count)} height={HEIGHT} barWidth={BAR} gap={GAP} />
      )}
    </View>
  );
});
