import { memo } from 'react';
import Svg, { Path } from 'react-native-svg';
import { unspoken } from '@/platform/unspoken';
import type { GlyphName } from './glyphs';
import { materialSymbols } from './materialSymbols';

export type GlyphProps = {
  name: GlyphName;
  size?: number;
  color?: string;
  /** Asks for the filled form; a glyph without one stays an outline. */
  filled?: boolean;
};

/** In a browser too, it is drawn in its turn and keeps its size, as every other view. */
const asView = { position: 'relative', flexShrink: 0 } as const;

/** A glyph is decoration: the control around it carries the label. */
export const Glyph = memo(function Glyph({ name, size = 24, color, filled }: GlyphProps) {
  const paths = materialSymbols[name];
  return (
    <Svg width={size} height={size} viewBox="0 0 24 24" {...unspoken} style={asView}>
      <Path d={(filled && paths.filled) || paths.outline} fill={color} />
    </Svg>
  );
});
