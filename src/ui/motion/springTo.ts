import {
  ReduceMotion,
  withSpring,
  type AnimationCallback,
  type WithSpringConfig,
} from 'react-native-reanimated';
import { motionTokens } from './motionTokens';

/**
 * An animation to a value by one of the springs. Whether to move at all is the caller's choice, by
 * `useReducedMotion`: fades stay where places and shapes no longer move.
 */
export function springTo(
  value: number,
  spring: keyof typeof motionTokens.spring.android,
  options?: Pick<WithSpringConfig, 'overshootClamping'>,
  onEnd?: AnimationCallback,
): number {
  'worklet';
  return withSpring(
    value,
    { ...motionTokens.spring.android[spring], reduceMotion: ReduceMotion.Never, ...options },
    onEnd,
  );
}
