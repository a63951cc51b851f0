/*
 * Draws a person's initials on a chosen shape, in two layers. ShapedAvatarContent does the drawing
 * and springs to a smaller scale while its owner says it is pressed. ShapedAvatar wraps it for
 * display alone: it picks the shape, passes no pressed state and lets touches through. The name
 * only feeds the look, and the wrapper is hidden from assistive technology, so whatever surrounds
 * it has to say who this is.
 */
import { memo, useEffect } from 'react';
import { View } from 'react-native';
import Animated, { useAnimatedStyle, useSharedValue } from 'react-native-reanimated';
import { springTo } from '../motion/springTo';
import { useReducedMotion } from '../theme';
import { avatarSize } from './Avatar';
import { AvatarMonogram } from './AvatarMonogram';
import { ShapeFace } from './ShapeFace';
import type { AvatarShape } from './shapes';
import { useAvatarLook } from './useAvatarLook';

const PRESSED_SCALE = 0.94;

/** A person in one of the Material shapes; it shrinks a little while pressed. */
export function ShapedAvatarContent({
  name,
  diameter,
  shape = 'circle',
  pressed = false,
}: {
  name: string;
  diameter: number;
  shape?: AvatarShape;
  pressed?: boolean;
}) {
  const reducedMotion = useReducedMotion();
  const scale = useSharedValue(1);
  // With reduced motion the target stays 1, so a press changes nothing.
  const target = pressed && !reducedMotion ? PRESSED_SCALE : 1;
  useEffect(() => {
    // On mounting, the scale is already 1, and the check avoids starting a spring that has nowhere
    // to go.
    if (scale.value !== target) scale.value = springTo(target, 'press');
  }, [scale, target]);
  // Reads the shared value inside the animated style, so the spring moves the view without
  // rendering the component again.
  const scaled = useAnimatedStyle(() => ({ transform: [{ scale: scale.value }] }));

  const { initials, fill, ink } = useAvatarLook(name);
  return (
    <Animated.View style={scaled}>
      <ShapeFace shape={shape} size={diameter} color={fill}>
        <AvatarMonogram initials={initials} size={diameter} ink={ink} />
      </ShapeFace>
    </Animated.View>
  );
}

export type ShapedAvatarProps = {
  name: string;
  diameter?: number;
  favourite?: boolean;
  /** In place of the cookie of a favourite and the circle of everyone else. */
  shape?: AvatarShape;
};

/**
 * The default shape is worked out from favourite, which therefore has to stand before it in the
 * parameters. A shape that is given wins: a favourite with 'circle' stays round.
 */
export const ShapedAvatar = memo(function ShapedAvatar({
  name,
  diameter = avatarSize.strip,
  favourite = false,
  shape = shapeOf(favourite),
}: ShapedAvatarProps) {
  return (
    <View aria-hidden style={{ pointerEvents: 'none' }}>
      <ShapedAvatarContent name={name} diameter={diameter} shape={shape} />
    </View>
  );
});

export const shapeOf = (favourite?: boolean): AvatarShape => (favourite ? 'cookie9' : 'circle');
