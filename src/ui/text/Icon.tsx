import { filledIcons, Glyph, iconGlyphs, type IconName } from '../glyphs';
import { useTheme } from '../theme';

/** A glyph by the name that screens know it under, at the size of text. */
export function Icon({
  name,
  size = 22,
  color,
}: {
  name: IconName;
  size?: number;
  color?: string;
}) {
  const { muted } = useTheme().c;
  return (
    <Glyph
      name={iconGlyphs[name]}
      filled={filledIcons.has(name)}
      size={size}
      color={color ?? muted}
    />
  );
}
