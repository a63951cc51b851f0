/*
 * Draws a line's glyph on a rounded square, with both colors derived from the tone, the scheme and
 * whether the tile is muted.
 */
import { View } from 'react-native';
import type { LineMark } from '@/presentation';
import { Glyph, materialTonal, useTokens } from '@/ui';

type LineTileProps = Pick<LineMark, 'glyph' | 'tone'> & {
  /**
   * Width and height alike; the glyph takes half of it, so a 72 tile holds a 36 glyph.
   */
  size: number;
  radius: number;
  muted?: boolean;
};

/** A line's mark at the head of a page. */
export function LineTile({ glyph, tone, size, radius, muted }: LineTileProps) {
  const { colors, material, scheme } = useTokens();
  const { container, ink } = materialTonal(tone, material, scheme, colors[tone], muted);
  return (
    <View
      style={{
        width: size,
        height: size,
        borderRadius: radius,
        alignItems: 'center',
        justifyContent: 'center',
        backgroundColor: container,
      }}
    >
      <Glyph name={glyph} filled size={size / 2} color={ink} />
    </View>
  );
}
