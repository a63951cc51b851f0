/*
 * Places a capsule of buttons beside a separate floating button, both raised by the same shadow.
 * The outer row takes no touches itself, so a tap in the gap between the two reaches what lies
 * beneath. Positioning the whole is left to the caller.
 */
import type { ReactNode } from 'react';
import { View } from 'react-native';
import type { GlyphName } from '../glyphs';
import { useTokens } from '../theme';
import { GlyphButton } from './GlyphButton';

export type FloatingToolbarProps = {
  /** The floating button beside the bar. */
  action: { label: string; glyph: GlyphName; onPress: () => void };
  /** `GlyphButton`s, with `onPrimaryContainer` as their content. */
  children: ReactNode;
};

/** Material's horizontal floating toolbar with its floating button. */
export function FloatingToolbar({ action, children }: FloatingToolbarProps) {
  const { elevation, material, radius, space } = useTokens();
  // Shared by the outer row and the bar. `as const` keeps the literal types, which would otherwise
  // widen to `string` and not fit a view's style.
  const row = { flexDirection: 'row', alignItems: 'center' } as const;
  return (
    <View style={[row, { gap: space.sm, pointerEvents: 'box-none' }]}>
      <View
        role="toolbar"
        style={[
          row,
          {
            gap: space.xs,
            padding: space.sm,
            borderRadius: radius.capsule,
            backgroundColor: material.primaryContainer,
            boxShadow: elevation.raised,
          },
        ]}
      >
        {children}
      </View>
      <GlyphButton
        {...action}
        size={56}
        colors={{ container: material.primary, content: material.onPrimary }}
        style={{ borderRadius: radius.cell, boxShadow: elevation.raised }}
      />
    </View>
  );
}
