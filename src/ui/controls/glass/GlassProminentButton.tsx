/*
 * Draws a floating button as a filled capsule, or as a circle when it shows only an icon. The size
 * picks a diameter, which sets the least height, the corners and any extra touch margin, while the
 * paint gives the fill and the ink for everything inside. Loading adds a spinner and stops
 * presses.
 */
import { ActivityIndicator, type StyleProp, type ViewStyle } from 'react-native';
import { Pressable } from '@/platform/pressable';
import { Glyph, type GlyphName } from '../../glyphs';
import { T } from '../../text';
import { useTokens } from '../../theme';
import { glassPaint, type GlassPaint } from './glassPaints';

/**
 * The keys are the sizes a caller may ask for, the values the diameters drawn: the default 50
 * gives 56.
 */
const diameters = { 34: 40, 44: 48, 50: 56 };

export type GlassProminentButtonProps = {
  /**
   * Always the spoken name, even when `iconOnly` keeps it from being drawn.
   */
  label: string;
  glyph?: GlyphName;
  onPress: () => void;
  paint?: GlassPaint;
  iconOnly?: boolean;
  size?: keyof typeof diameters;
  disabled?: boolean;
  /**
   * Blocks presses as `disabled` does, but the button keeps its full opacity and is announced as
   * busy, not disabled. In a circle the spinner takes the glyph's place.
   */
  loading?: boolean;
  style?: StyleProp<ViewStyle>;
};

/** The floating button of a screen's main deed. */
export function GlassProminentButton({
  label,
  glyph,
  onPress,
  paint = 'tint',
  iconOnly = false,
  size = 50,
  disabled = false,
  loading = false,
  style,
}: GlassProminentButtonProps) {
  const tokens = useTokens();
  const { fill, ink } = glassPaint(paint, tokens);
  const diameter = diameters[size];
  // The margin on each side, in a target of 48: size 34 draws 40 and gets 4. Size 50 draws 56,
  // which gives -4, so no margin is set.
  const spare = (tokens.touchTarget - diameter) / 2;
  return (
    <Pressable
      role="button"
      aria-label={label}
      aria-disabled={disabled}
      aria-busy={loading}
      disabled={disabled || loading}
      onPress={onPress}
      hitSlop={spare > 0 ? spare : undefined}
      android_ripple={{ color: tokens.ripple, foreground: true }}
      style={[
        iconOnly
          ? { width: diameter, height: diameter }
          : { minWidth: diameter, minHeight: diameter, paddingHorizontal: 20 },
        {
          flexDirection: 'row',
          alignItems: 'center',
          justifyContent: 'center',
          gap: 8,
          borderRadius: diameter / 2,
          overflow: 'hidden',
          backgroundColor: fill,
          opacity: disabled ? 0.4 : 1,
        },
        style,
      ]}
    >
      {loading && <ActivityIndicator aria-hidden color={ink} />}
      {/* A circle has no room for both. */}
      {glyph && !(iconOnly && loading) && (
        <Glyph name={glyph} filled size={iconOnly ? Math.round(diameter * 0.44) : 20} color={ink} />
      )}
      {!iconOnly && (
        <T variant="headline" numberOfLines={1} style={{ color: ink, flexShrink: 1 }}>
          {label}
        </T>
      )}
    </Pressable>
  );
}
