/*
 * Draws the state of the call as a glyph and at most two lines of text, both coloured by the tone
 * that statusWording returns. The time from useCallNow goes into that wording, and nothing is
 * drawn where no wording comes back.
 */
import { memo } from 'react';
import { View } from 'react-native';
import type { CallStatusLine } from '@/domain';
import { useCallNow } from '@/presentation';
import { Glyph, spokenAs, T, useTokens, type ColorRole } from '@/ui';
import { row } from '../boxes';
import { statusWording, type StatusLineProps } from './statusWording';

/**
 * Taken from the domain type, so that a tone added there fails to compile in `inks` until it has a
 * colour.
 */
type Tone = CallStatusLine['tone'];

const inks: Record<Tone, ColorRole> = {
  assistant: 'assistant',
  muted: 'labelSecondary',
  neutral: 'label',
};

/** What is happening now, in one short line. */
export const StatusLine = memo(function StatusLine(props: StatusLineProps) {
  const { colors } = useTokens();
  // An ended call passes false, as its wording needs no running clock. Both hooks stand before the
  // early return, since their order must be the same in each render.
  const wording = statusWording(props, useCallNow(props.stage !== 'ended'));
  if (!wording) return null;
  const { text, tone } = wording;
  return (
    <View {...spokenAs(text)} style={[row, { minHeight: 20, gap: 6, flexShrink: 1 }]}>
      <StatusGlyph tone={tone} color={colors[inks[tone]]} />
      <T
        variant="labelLarge"
        color={inks[tone]}
        tabular
        numberOfLines={2}
        style={{ flexShrink: 1 }}
      >
        {text}
      </T>
    </View>
  );
});

export function StatusGlyph({ tone, color }: { tone: Tone; color: string }) {
  if (tone === 'neutral') return null;
  return <Glyph name={tone === 'assistant' ? 'graphic_eq' : 'mic_off'} size={18} color={color} />;
}
