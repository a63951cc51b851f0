/*
 * Provides a tinted box for content and a bare background style for large cards. The box resolves
 * its tone to a colour role and then to the current theme's colour, while the card style takes the
 * tokens as an argument, so it can be used without a hook.
 */
import type { ReactNode } from 'react';
import { View, type StyleProp, type ViewStyle } from 'react-native';
import { useTokens, type ColorRole, type DesignTokens } from '../theme';

export type SurfaceTone = 'cell' | 'assistant' | 'warning';

const backgrounds: Record<SurfaceTone, ColorRole> = {
  cell: 'them',
  assistant: 'assistantSoft',
  warning: 'warningSoft',
};

export type SurfaceProps = {
  children?: ReactNode;
  tone?: SurfaceTone;
  /**
   * Applied after the box's own background, radius and padding, so it can override them.
   */
  style?: StyleProp<ViewStyle>;
  /** Makes the surface one element for a screen reader. */
  accessibilityLabel?: string;
};

/** A rounded, padded box in a tint. */
export function Surface({ children, tone = 'cell', style, accessibilityLabel }: SurfaceProps) {
  const { colors, radius, space } = useTokens();
  return (
    <View
      accessible={accessibilityLabel !== undefined}
      aria-label={accessibilityLabel}
      style={[
        {
          backgroundColor: colors[backgrounds[tone]],
          borderRadius: radius.turn,
          padding: space.md,
        },
        style,
      ]}
    >
      {children}
    </View>
  );
}

/** The ground of a large card. */
export function posterCard({ material }: DesignTokens, borderRadius = 22): ViewStyle {
  // Brings no padding, unlike the box above; the caller adds its own.
  return { borderRadius, backgroundColor: material.surfaceContainerLow };
}
