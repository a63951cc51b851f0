/*
 * Adds a springy shrink to a pressable and tells its style and children whether it is held. The
 * scale lives in a shared value and moves without rendering, while `pressed` is React state for
 * callers that draw by it. Both change together on press in and press out, before the caller's own
 * handler runs.
 */
import { useState, type ComponentProps, type ReactNode } from 'react';
import type { GestureResponderEvent, StyleProp, ViewStyle } from 'react-native';
import { useAnimatedStyle, useSharedValue } from 'react-native-reanimated';
import type { Pressable } from '@/platform/pressable';
import { useReducedMotion } from '../theme';
import { AnimatedPressable } from './AnimatedPressable';
import { springTo } from './springTo';

const pressedScale = 0.94;

export type Interaction = { pressed: boolean; hovered: boolean; focused: boolean };

export type PressScaleProps = Omit<ComponentProps<typeof Pressable>, 'children' | 'style'> & {
  style?: (interaction: Interaction) => StyleProp<ViewStyle>;
  children?: ReactNode | ((interaction: Interaction) => ReactNode);
};

/** A pressable that shrinks a little under the finger. */
export function PressScale({
  style,
  children,
  onPressIn,
  onPressOut,
  ...pressable
}: PressScaleProps) {
  const still = useReducedMotion();
  const scale = useSharedValue(1);
  const [pressed, setPressed] = useState(false);
  // Only `pressed` ever changes here; the other two are always false, whatever the pointer or
  // focus does.
  const interaction = { pressed, hovered: false, focused: false };
  const follow = (down: boolean) => {
    // Under reduced motion the scale is set to 1 directly, but `pressed` below still follows the
    // finger.
    scale.value = still ? 1 : springTo(down ? pressedScale : 1, 'press');
    // Renders again only if a style function or a children function can make use of the state.
    if (style || typeof children === 'function') setPressed(down);
  };
  const shrink = useAnimatedStyle(() => ({ transform: [{ scale: scale.value }] }));
  return (
    <AnimatedPressable
      {...pressable}
      onPressIn={(event: GestureResponderEvent) => {
        follow(true);
        onPressIn?.(event);
      }}
      onPressOut={(event: GestureResponderEvent) => {
        follow(false);
        onPressOut?.(event);
      }}
      style={[style?.(interaction), shrink]}
    >
      {typeof children === 'function' ? children(interaction) : children}
    </AnimatedPressable>
  );
}
