/*
 * Floats a button over the bottom of a transcript, and fades, lifts and scales it in by a single
 * spring. The parent decides when it is shown and does the scrolling in `onPress`. It stays
 * mounted while hidden so that it can also fade out, and therefore `shown` has to switch off its
 * touches, its press and its place in the accessibility tree as well.
 */
import Animated, { useAnimatedStyle } from 'react-native-reanimated';
import { Pressable } from '@/platform/pressable';
import { Glyph, T, useTokens, withAlpha, useSpringValue } from '@/ui';
import { row } from '../boxes';
import { haptic } from '../haptic';

/** Leads a reader of earlier words back to the newest. */
export function LatestPill({ shown, onPress }: { shown: boolean; onPress(): void }) {
  const { colors, elevation, material, radius, space, touchTarget } = useTokens();
  // Clamped, so that the spring doesn't carry the opacity and the scale past their end values.
  const progress = useSpringValue(shown ? 1 : 0, 'standard', { from: 0, overshootClamping: true });
  // At 0 the pill is transparent, 12 lower and at 0.92 of its size; at 0.5 it is 6 lower and at
  // 0.96; at 1 it rests in place.
  const motion = useAnimatedStyle(() => ({
    opacity: progress.value,
    transform: [{ translateY: 12 * (1 - progress.value) }, { scale: 0.92 + 0.08 * progress.value }],
  }));
  return (
    <Animated.View
      aria-hidden={!shown}
      style={[
        {
          position: 'absolute',
          alignSelf: 'center',
          bottom: space.sm,
          borderRadius: radius.capsule,
          boxShadow: elevation.raised,
          pointerEvents: shown ? 'auto' : 'none',
        },
        motion,
      ]}
    >
      <Pressable
        role="button"
        aria-label="Latest"
        accessibilityHint="Scrolls to the newest words"
        disabled={!shown}
        onPress={() => {
          haptic.choose();
          onPress();
        }}
        hitSlop={(touchTarget - 36) / 2}
        android_ripple={{ color: withAlpha(material.onSecondaryContainer, 0.1), foreground: true }}
        style={[
          row,
          {
            minHeight: 40,
            gap: 6,
            paddingLeft: space.md,
            paddingRight: space.lg,
            borderRadius: radius.capsule,
            overflow: 'hidden',
            backgroundColor: material.secondaryContainer,
            // A browser would let the content of a disabled button catch what is meant for the list.
            pointerEvents: shown ? 'auto' : 'none',
          },
        ]}
      >
        <Glyph name="arrow_downward" size={18} color={colors.label} />
        <T variant="labelLarge">Latest</T>
      </Pressable>
    </Animated.View>
  );
}
