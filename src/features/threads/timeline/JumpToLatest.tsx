/*
 * Draws a floating button that springs in and out with `visible` and shows how many texts are new.
 * It stays mounted while hidden, so that it can animate both ways, and is therefore closed to
 * touch and hidden from screen readers through props of its own.
 */
import Animated, { useAnimatedStyle } from 'react-native-reanimated';
import { Pressable } from '@/platform/pressable';
import { counted } from '@/presentation';
import { Glyph, T, useSpringValue, useTokens, withAlpha } from '@/ui';

type JumpToLatestProps = { visible: boolean; count: number; onPress(): void };

/** Leads a reader of earlier rows back to the end, and says how many have come since. */
export function JumpToLatest({ visible, count, onPress }: JumpToLatestProps) {
  const { colors, elevation, radius, space, stateLayer, touchTarget } = useTokens();
  const shown = useSpringValue(visible ? 1 : 0, 'effects');
  // One value drives all three effects in step: at 0.5 the button is half opaque, 6 below its
  // place and at a scale of 0.96.
  const motion = useAnimatedStyle(() => ({
    opacity: shown.value,
    transform: [{ translateY: 12 * (1 - shown.value) }, { scale: 0.92 + 0.08 * shown.value }],
  }));
  // The comma joins this to "Show latest". At a count of 0 it is left out, as is the visible
  // number, and the button gets its narrower padding.
  const news = `, ${counted(count, 'new message')}`;
  return (
    <Animated.View
      aria-hidden={!visible}
      style={[
        {
          borderRadius: radius.capsule,
          boxShadow: elevation.raised,
          pointerEvents: visible ? 'auto' : 'none',
        },
        motion,
      ]}
    >
      <Pressable
        role="button"
        aria-label={`Show latest${count > 0 ? news : ''}`}
        disabled={!visible}
        onPress={onPress}
        hitSlop={8}
        android_ripple={{ color: withAlpha(colors.onTint, stateLayer.pressed), foreground: true }}
        style={{
          minWidth: touchTarget,
          minHeight: touchTarget,
          flexDirection: 'row',
          alignItems: 'center',
          justifyContent: 'center',
          gap: space.sm,
          paddingHorizontal: count > 0 ? space.lg : space.md,
          borderRadius: radius.capsule,
          overflow: 'hidden',
          backgroundColor: colors.tint,
          // A browser would let the content of a disabled button catch what is meant for the list.
          pointerEvents: visible ? 'auto' : 'none',
        }}
      >
        <Glyph name="arrow_downward" size={18} color={colors.onTint} />
        {count > 0 && (
          <T variant="labelLarge" weight="600" color="onTint" tabular>
            {count} new
          </T>
        )}
      </Pressable>
    </Animated.View>
  );
}
