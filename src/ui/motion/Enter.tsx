/*
 * Plays an entrance when its content mounts. One shared value goes from 0 to 1 on a spring and
 * drives both opacity and offset, so the two can't drift apart. Under reduced motion, or with
 * `animate` off, the value starts at 1 and the first frame is already the final one.
 */
import { useEffect, type ReactNode } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';
import Animated, {
  cancelAnimation,
  ReduceMotion,
  useAnimatedStyle,
  useSharedValue,
  withDelay,
} from 'react-native-reanimated';
import { useReducedMotion } from '../theme';
import { springTo } from './springTo';

const rise = 8;

export type EnterProps = {
  children?: ReactNode;
  style?: StyleProp<ViewStyle>;
  /** Milliseconds before the content shows. */
  delay?: number;
  animate?: boolean;
};

/** Fades its content in while it rises to its place; a new `key` plays that again. */
export function Enter({ children, style, delay = 0, animate = true }: EnterProps) {
  const still = useReducedMotion() || !animate;
  const visibility = useSharedValue(still ? 1 : 0);
  useEffect(() => {
    // `still` has already settled whether to move, so the delay is told to ignore the system
    // setting, as `springTo` does. A change of `delay` or `still` cancels the running animation
    // and runs this again.
    visibility.value = still ? 1 : withDelay(delay, springTo(1, 'standard'), ReduceMotion.Never);
    return () => cancelAnimation(visibility);
  }, [delay, still, visibility]);
  // At 0.5 the content is half opaque and 4 below its place.
  const entrance = useAnimatedStyle(() => ({
    opacity: visibility.value,
    transform: [{ translateY: rise * (1 - visibility.value) }],
  }));
  return <Animated.View style={[style, entrance]}>{children}</Animated.View>;
}
