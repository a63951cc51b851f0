import { Glyph, type GlyphProps } from '../glyphs';
import { useTokens } from '../theme';
import type { ButtonColors } from './actionTones';
import { MaterialButton, type MaterialButtonProps, useContentColor } from './MaterialButton';

/** A glyph in the colour of the button that it stands in. */
export function ContentGlyph(glyph: Omit<GlyphProps, 'color'>) {
  return <Glyph {...glyph} color={useContentColor()} />;
}

export type GlyphButtonProps = Pick<
  MaterialButtonProps,
  'onPress' | 'disabled' | 'busy' | 'style'
> & {
  label: string;
  /** Its press costs something: see `Pressable`. */
  onceSeen?: boolean;
  glyph: GlyphProps['name'];
  filled?: boolean;
  /** Without them it has no container. */
  colors?: ButtonColors;
  size?: number;
  glyphSize?: number;
};

/** Material's icon button: plain, or filled with the colours given. */
export function GlyphButton({
  label,
  onceSeen,
  glyph,
  filled,
  colors,
  size = 48,
  glyphSize,
  style,
  ...button
}: GlyphButtonProps) {
  const { material } = useTokens();
  return (
    <MaterialButton
      {...button}
      accessibilityLabel={label}
      onceSeen={onceSeen ? label : undefined}
      colors={colors ?? { content: material.onSurfaceVariant }}
      minHeight={size}
      style={[{ width: size }, style]}
    >
      <ContentGlyph name={glyph} filled={filled} size={glyphSize} />
    </MaterialButton>
  );
}
