/*
 * Holds a shared value and drives it from an effect, which runs again when the target, the spring
 * or the motion setting changes.
 */
import { useEffect } from 'react';
import { cancelAnimation, useSharedValue } from 'react-native-reanimated';
import { useReducedMotion } from '../theme';
import { springTo } from './springTo';

type Options = { from?: number; overshootClamping?: boolean };

/** A value that springs to its target, or jumps there under reduced motion. */
export function useSpringValue(
  target: number,
  spring: Parameters<typeof springTo>[1],
  { from = target, overshootClamping = false }: Options = {},
) {
  const still = useReducedMotion();
  // The starting value is read on the first render only, so a later `from` moves nothing.
  const shown = useSharedValue(still ? target : from);
  useEffect(() => {
    shown.value = still ? target : springTo(target, spring, { overshootClamping });
    return () => cancelAnimation(shown);
  }, [overshootClamping, shown, spring, still, target]);
  return shown;
}
