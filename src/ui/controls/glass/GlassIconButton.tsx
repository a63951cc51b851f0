import { Pressable } from '@/platform/pressable';
import { Glyph, type GlyphName } from '../../glyphs';
import { useTokens } from '../../theme';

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
  label,
  onPress,
  filled,
  disabled = false,
  navigation = false,
}: GlassIconButtonProps) {
  const { material, ripple } = useTokens();
  return (
    <Pressable
      role="button"
      aria-label={label}
      aria-disabled={disabled}
      disabled={disabled}
      onPress={onPress}
      android_ripple={{ color: ripple, borderless: true, radius: 20 }}
      style={{
        width: 48,
        height: 48,
        alignItems: 'center',
        justifyContent: 'center',
        opacity: disabled ? 0.4 : 1,
      }}
    >
      <Glyph
        name={glyph}
        size={24}
        filled={filled}
        color={navigation ? material.onSurface : material.onSurfaceVariant}
      />
    </Pressable>
  );
}
