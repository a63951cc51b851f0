import { Glyph, type GlyphName } from '../../glyphs';
import { useTokens } from '../../theme';
import { RoundButton } from '../RoundButton';

export type GlassIconButtonProps = {
  glyph: GlyphName;
  label: string;
  onPress: () => void;
  filled?: boolean;
  disabled?: boolean;
  /** Whether it moves between screens, which makes it stand out more. */
  navigation?: boolean;
};

/** A floating icon button; it stands on the screen without a ground of its own. */
export function GlassIconButton({
  glyph,
  filled,
  navigation = false,
  ...button
}: GlassIconButtonProps) {
  const { material } = useTokens();
  return (
    <RoundButton {...button} rippleRadius={20} disabledOpacity={0.4}>
      <Glyph
        name={glyph}
        size={24}
        filled={filled}
        color={navigation ? material.onSurface : material.onSurfaceVariant}
      />
    </RoundButton>
  );
}
