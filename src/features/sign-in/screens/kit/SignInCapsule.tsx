/*
 * Draws a pill-shaped button whose row holds an optional leading node and a label of one line. Its
 * colours come from the caller's inverse pair or, without one, from the theme's cell fill and an
 * outline. The label grows with the system's font scale and may shrink back where the row is too
 * narrow.
 */
import type { ReactNode } from 'react';
import { BareButton, T, useFontScale, useTokens } from '@/ui';

export type SignInCapsuleProps = {
  label: string;
  leading?: ReactNode;
  onPress: () => void;
  disabled?: boolean;
  /** A fill of its own, and the ink that shows on it, in place of the outline. */
  inverse?: { fill: string; ink: string };
  accessibilityLabel?: string;
};

/** A way to sign in, as a button of the full width. */
export function SignInCapsule({
  label,
  leading,
  onPress,
  disabled,
  inverse,
  accessibilityLabel = label,
}: SignInCapsuleProps) {
  const { colors, space } = useTokens();
  // Shrinking is allowed only above a scale of 1, and only as far as the enlargement went: at 1.5
  // the minimum is about 0.67, so the text ends no smaller than its unscaled size.
  const fontScale = useFontScale();
  return (
    <BareButton
      label={accessibilityLabel}
      disabled={disabled}
      disabledOpacity={0.4}
      onPress={onPress}
      needsOffscreenAlphaCompositing
      style={[
        {
          width: '100%',
          minHeight: 56,
          flexDirection: 'row',
          alignItems: 'center',
          justifyContent: 'center',
          gap: space.md - 2,
          paddingHorizontal: space.xxl,
          paddingVertical: space.sm,
          borderRadius: 28,
          overflow: 'hidden',
        },
        inverse
          ? { backgroundColor: inverse.fill }
          : { backgroundColor: colors.cell, borderWidth: 1, borderColor: colors.labelTertiary },
      ]}
    >
      {leading}
      <T
        variant="titleMedium"
        align="center"
        numberOfLines={1}
        adjustsFontSizeToFit={fontScale > 1}
        minimumFontScale={1 / fontScale}
        style={[{ flexShrink: 1 }, inverse && { color: inverse.ink }]}
      >
        {label}
      </T>
    </BareButton>
  );
}
