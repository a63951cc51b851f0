import { useAnimatedStyle, useSharedValue } from 'react-native-reanimated';
import { springTo, useReducedMotion } from '@/ui';

export type PressShape = { radius: number; pressedRadius: number; highlight?: string };

/** A key's corners tighten under the finger. `radius` is a style for an `AnimatedPressable`. */
export function usePressMotion({ radius, pressedRadius, highlight }: PressShape) {
  const still = useReducedMotion();
  /** 0 at rest, 1 while pressed. */
  const pressed = useSharedValue(0);
  const change = still ? 0 : pressedRadius - radius;
  return {
    pressed,
    radius: useAnimatedStyle(() => ({ borderRadius: radius + change * pressed.value })),
    down() {
      pressed.value = still || highlight ? 1 : springTo(1, 'expressive');
    },
    up() {
      pressed.value = still ? 0 : springTo(0, highlight ? 'effects' : 'expressive');
    },
  };
}
