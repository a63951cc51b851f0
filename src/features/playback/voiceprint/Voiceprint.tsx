/*
 * Draws a row of speech bars as SVG, with one path for each look that occurs in it. Progress is
 * first rounded to a whole number of played bars, and the memoised drawing depends on that number,
 * so a position update redraws the strokes only when it crosses into another bar. Bars are grouped
 * by speaker and by played or ahead, and a group then gets its colour and opacity.
 */
import { useMemo } from 'react';
import Svg, { Path } from 'react-native-svg';
import { clamp } from '@/domain';
import { unrecorded } from '@/platform/unrecorded';
import { unspoken } from '@/platform/unspoken';
import { useTokens, type ColorRole } from '@/ui';
import type { VoiceprintBar } from './callVoiceprint';
import { voiceprintSpeakers, type VoiceprintSpeaker } from './speechTiming';

export type VoiceprintProps = {
  bars: readonly VoiceprintBar[];
  height?: number;
  barWidth?: number;
  gap?: number;
  /** From 0 to 1. Without it every bar is drawn as played. */
  progress?: number;
};

const inks: Record<VoiceprintSpeaker, { color: ColorRole; opacity: number }> = {
  you: { color: 'you', opacity: 1 },
  them: { color: 'labelSecondary', opacity: 0.55 },
  assistant: { color: 'assistant', opacity: 1 },
  unknown: { color: 'labelSecondary', opacity: 0.55 },
};

/**
 * Multiplied with the speaker's own opacity: a `them` bar ahead in the light scheme gets 0.55 ×
 * 0.35, about 0.19.
 */
const aheadOpacity = { light: 0.35, dark: 0.55 };

/** A row of bars, each as high as the speech in its time and in its speaker's colour. */
export function Voiceprint({
  bars,
  height = 28,
  barWidth = 3,
  gap = 2,
  progress = 1,
}: VoiceprintProps) {
  const { colors, scheme } = useTokens();
  // With 52 bars, a progress of 0.5 gives 26, so indexes 0 to 25 are drawn as played.
  const played = Math.round(clamp(progress, 0, 1) * bars.length);
  return useMemo(
    () => (
      <Svg
        width={Math.max(0, bars.length * (barWidth + gap) - gap)}
        height={height}
        {...unrecorded}
        {...unspoken}
      >
        {strokesOf(bars, played, { height, barWidth, gap }).map(({ speaker, ahead, path }) => (
          <Path
            key={`${speaker} ${ahead}`}
            d={path}
            stroke={colors[inks[speaker].color]}
            strokeOpacity={inks[speaker].opacity * (ahead ? aheadOpacity[scheme] : 1)}
            strokeWidth={barWidth}
            strokeLinecap="round"
          />
        ))}
      </Svg>
    ),
    [bars, played, height, barWidth, gap, colors, scheme],
  );
}

/** One path for all the bars that look alike. */
function strokesOf(
  bars: readonly VoiceprintBar[],
  played: number,
  { height, barWidth, gap }: { height: number; barWidth: number; gap: number },
) {
  const stroke = (level: number, index: number) => {
    // The round caps add half a bar width at both ends, so that much is left free. At height 28
    // and width 3, level 1 reaches 12.5 from the middle, and the caps fill the rest.
    const reach = (Math.min(level, 1) * (height - barWidth)) / 2;
    const x = index * (barWidth + gap) + barWidth / 2;
    return `M${x} ${(height / 2 - reach).toFixed(2)}V${(height / 2 + reach).toFixed(2)}`;
  };
  return [false, true].flatMap((ahead) =>
    voiceprintSpeakers.flatMap((speaker) => {
      const path = bars
        .map((bar, index) => {
          // The `>=` binds tighter than `===`, so this compares "is ahead" with the group's flag.
          // Level 0 is left out because round caps would still draw a dot.
          const belongs = bar.level > 0 && bar.speaker === speaker && index >= played === ahead;
          return belongs ? stroke(bar.level, index) : '';
        })
        .join('');
      return path ? [{ speaker, ahead, path }] : [];
    }),
  );
}
