/*
 * Draws the parts that a dropdown menu is put together from: a pressable row with room before and
 * after its label, a spoken check mark for the end of such a row, and a thin line between groups.
 * They take their colours from the theme tokens and hold no state. Pressing a row only calls
 * `onPress`, so closing the menu is up to the caller.
 */
import type { ReactNode } from 'react';
import { View } from 'react-native';
import { Pressable } from '@/platform/pressable';
import { kitIcons } from '../controls';
import { Glyph } from '../glyphs';
import { T } from '../text';
import { useTokens, withAlpha } from '../theme';

export type MenuItemProps = {
  label: string;
  onPress: () => void;
  disabled?: boolean;
  leading?: ReactNode;
  trailing?: ReactNode;
  /** The label's colour, also while disabled. */
  color?: string;
  /**
   * Left out, it gives the row no `aria-label`, and the row is named by the text inside it.
   */
  accessibilityLabel?: string;
  /** Drawn in place of the label's plain text. */
  content?: ReactNode;
};

/** An item of a dropdown menu. */
export function MenuItem({
  label,
  onPress,
  disabled = false,
  leading,
  trailing,
  color,
  accessibilityLabel,
  content,
}: MenuItemProps) {
  const { material, ripple, stateLayer } = useTokens();
  // Only this default fades when the item is disabled; a `color` from the caller replaces it
  // whole. Neither reaches `content`, which brings its own colours.
  const plainColor = disabled
    ? withAlpha(material.onSurface, stateLayer.disabledContent)
    : material.onSurface;
  return (
    <Pressable
      role="menuitem"
      aria-label={accessibilityLabel}
      aria-disabled={disabled}
      disabled={disabled}
      onPress={onPress}
      android_ripple={{ color: ripple }}
      style={{
        minHeight: 48,
        flexDirection: 'row',
        alignItems: 'center',
        gap: 12,
        paddingHorizontal: 12,
        paddingVertical: 4,
      }}
    >
      {leading}
      {content ?? (
        <T variant="labelLarge" style={{ color: color ?? plainColor, flexGrow: 1, flexShrink: 1 }}>
          {label}
        </T>
      )}
      {trailing}
    </Pressable>
  );
}

/** Marks the chosen item. */
export function MenuCheck() {
  const { material } = useTokens();
  // The label is how a screen reader learns of the choice, as the row itself sets no checked
  // state. `collapsable={false}` keeps Android from flattening this otherwise plain view away.
  return (
    <View collapsable={false} role="img" aria-label="Selected">
      <Glyph {...kitIcons.check} size={24} color={material.onSurfaceVariant} />
    </View>
  );
}

export function MenuDivider() {
  const { material } = useTokens();
  return (
    <View style={{ height: 1, marginVertical: 8, backgroundColor: material.outlineVariant }} />
  );
}
