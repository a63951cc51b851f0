/*
 * Turns a rising count into a sideways shake. An effect compares the count with the last one seen
 * and animates a shared offset, which the returned style reads.
 */
import { useEffect, useRef } from 'react';
import {
  cancelAnimation,
  Easing,
  ReduceMotion,
  useAnimatedStyle,
  useSharedValue,
  withSequence,
  withTiming,
} from 'react-native-reanimated';
import { useReducedMotion } from '@/ui';

/**
 * Swings that shrink and end at 0, taking 295 ms together.
 */
const steps = [
  { to: -12, duration: 45 },
  { to: 10, duration: 70 },
  { to: -7, duration: 65 },
  { to: 4, duration: 60 },
  { to: 0, duration: 55 },
];

/** A style that shakes sideways each time the count rises. */
export function useShake(count: number) {
  const still = useReducedMotion();
  const offset = useSharedValue(0);
  // Starts at the first count, so mounting with earlier refusals doesn't shake.
  const seen = useRef(count);
  useEffect(() => {
    const risen = count > seen.current;
    seen.current = count;
    if (!risen || still) return;
    offset.value = withSequence(
      ReduceMotion.Never,
      ...steps.map(({ to, duration }) =>
        withTiming(to, {
          duration,
          easing: Easing.out(Easing.quad),
          reduceMotion: ReduceMotion.Never,
        }),
      ),
    );
    // Puts the field back in place if a shake is cut short.
    return () => {
      cancelAnimation(offset);
      offset.value = 0;
    };
  }, [count, still, offset]);
  return useAnimatedStyle(() => ({ transform: [{ translateX: offset.value }] }));
}
