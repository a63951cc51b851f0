import { DynamicText, T, useTokens, type ThemedTextProps } from '@/ui';
import type { NumberParts } from './resultWording';

/** A number on one line, with what was searched for standing out in it. */
export function MatchedNumber({ before, match, after, ...text }: NumberParts & ThemedTextProps) {
  const { colors } = useTokens();
  return (
    <T tabular numberOfLines={1} adjustsFontSizeToFit {...text}>
      {before}
      <DynamicText style={{ fontWeight: '700', color: colors.tintText }}>{match}</DynamicText>
      {after}
    </T>
  );
}
