/*
 * Makes a pan gesture and the animated style that follows it, tied together by shared values. A
 * touch records its start, movement past `takesDrag` takes hold of the call, and the release
 * either minimizes it or lets it return to 0. The caller has to attach `drag` to a detector and
 * `dragged` to the view that moves.
 */
import { useMemo } from 'react';
import { Gesture } from 'react-native-gesture-handler';
import { useAnimatedStyle, useSharedValue } from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';
import { useLatestHandler } from '@/state';
import { springTo, useReducedMotion } from '@/ui';
import { haptic } from '../haptic';
import { dragMinimizes, takesDrag } from './dragRules';

/** Lets the call follow a finger downward, off the script thread, which is busy with its words. */
export function useDragToMinimize(enabled: boolean, onMinimize: () => void) {
  const still = useReducedMotion();
  const offset = useSharedValue(0);
  const start = useSharedValue({ x: 0, y: 0 });
  const taken = useSharedValue(false);
  const minimize = useLatestHandler(() => {
    haptic.choose();
    onMinimize();
  });

  const drag = useMemo(
    () =>
      Gesture.Pan()
        .enabled(enabled)
        .activeOffsetY(1)
        .onBegin(({ absoluteX, absoluteY }) => {
          // Window coordinates, because the view moves along with the finger and positions inside
          // it would shift too.
          start.value = { x: absoluteX, y: absoluteY };
          taken.value = false;
        })
        .onUpdate(({ absoluteX, absoluteY }) => {
          const down = absoluteY - start.value.y;
          // Once taken, the call stays with the finger until the next touch begins, even if the
          // finger drifts sideways or back up.
          if (takesDrag(absoluteX - start.value.x, down)) taken.value = true;
          if (taken.value) offset.value = Math.max(0, down);
        })
        .onEnd(({ velocityY }, released) => {
          // The velocity comes per second and the rule wants it per millisecond: 1000 becomes 1,
          // which minimizes from beyond 40. A gesture that was cancelled goes back, however far it
          // came.
          if (released && dragMinimizes(offset.value, velocityY / 1000)) scheduleOnRN(minimize);
          else offset.value = still ? 0 : springTo(0, 'standard', { overshootClamping: true });
        }),
    [enabled, minimize, offset, start, still, taken],
  );

  const dragged = useAnimatedStyle(() => ({ transform: [{ translateY: offset.value }] }));
  return { drag, dragged };
}
