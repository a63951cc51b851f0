import type { ReactNode } from 'react';
import { View, type StyleProp, type ViewStyle } from 'react-native';
import { useTokens } from '../../theme';

type Surface = { opaqueFill?: string; style?: StyleProp<ViewStyle>; children?: ReactNode };

export type GlassPanelProps = Surface & { radius: number };

/**
 * The ground of what floats over a screen: glass where the platform has it, here opaque. No screen
 * places it; the kit shows it.
 */
export function GlassPanel({ radius, opaqueFill, style, children }: GlassPanelProps) {
  const { material } = useTokens();
  return (
    <View
      style={[
        { borderRadius: radius, backgroundColor: opaqueFill ?? material.surfaceContainerHigh },
        style,
      ]}
    >
      {children}
    </View>
  );
}

export type GlassCapsuleProps = Surface & { height?: number };

/** A floating capsule with its content in a line. */
export function GlassCapsule({ height = 44, style, ...surface }: GlassCapsuleProps) {
  return (
    <GlassPanel
      {...surface}
      radius={height / 2}
      style={[
        {
          minHeight: height,
          flexDirection: 'row',
          alignItems: 'center',
          gap: 6,
          paddingHorizontal: height === 36 ? 14 : 16,
        },
        style,
      ]}
    />
  );
}
