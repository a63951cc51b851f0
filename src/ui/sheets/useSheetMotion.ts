import { useMemo, useRef, useState } from 'react';
import type { LayoutChangeEvent } from 'react-native';
import { Gesture } from 'react-native-gesture-handler';
import { ReduceMotion, useSharedValue, withDelay, withTiming } from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';
import { noteOwnersDoing } from '@/platform/secondTap';
import { springTo } from '../motion';
import { useReducedMotion } from '../theme';

/** What the drag handle takes of a sheet's height. */
export const sheetHandleHeight = 48;

/** The speed, in units a second, at which a short pull is enough to dismiss. */
const flingSpeed = 800;

/** How a sheet moves: it rises when first laid out, follows a finger down, and hides on demand. */
export function useSheetMotion(windowHeight: number, onDismiss: () => void) {
  const still = useReducedMotion();
  /** How far the sheet stands below its place. It starts out of sight. */
  const offset = useSharedValue(windowHeight);
  const height = useSharedValue(windowHeight);
  const scrolledTo = useSharedValue(0);
  const risen = useRef(false);
  const [leaving, setLeaving] = useState(false);

  const handle = useMemo(() => {
    const moveTo = (target: number) =>
      new Promise<void>((resolve) => {
        if (still) {
          offset.value = target;
          resolve();
        } else {
          offset.value = springTo(target, 'standard', { overshootClamping: true }, () => {
            'worklet';
            scheduleOnRN(resolve);
          });
        }
      });
    return {
      hide: () => {
        setLeaving(true);
        return moveTo(height.value);
      },
      expand: () => {
        setLeaving(false);
        return moveTo(0);
      },
    };
  }, [height, offset, still]);

  const scrolling = useMemo(() => ({ gesture: Gesture.Native(), top: scrolledTo }), [scrolledTo]);

  const heldByHandle = useSharedValue(false);
  const dismiss = () => {
    noteOwnersDoing();
    onDismiss();
  };
  const drag = Gesture.Pan()
    .activeOffsetY(8)
    .failOffsetX([-24, 24])
    .simultaneousWithExternalGesture(scrolling.gesture)
    .onBegin(({ y }) => {
      heldByHandle.value = y < sheetHandleHeight;
    })
    .onChange(({ changeY }) => {
      if (heldByHandle.value || offset.value > 0 || scrolledTo.value <= 0) {
        offset.value = Math.max(0, offset.value + changeY);
      }
    })
    .onEnd(({ velocityY }) => {
      if (offset.value === 0) return;
      const back = still
        ? withTiming(0, { duration: 0 })
        : springTo(0, 'standard', { overshootClamping: true });
      if (velocityY > flingSpeed || (velocityY >= 0 && offset.value > height.value / 3)) {
        scheduleOnRN(dismiss);
        // Whoever owns the sheet may keep it open.
        offset.value = withDelay(300, back, ReduceMotion.Never);
      } else {
        offset.value = back;
      }
    });

  const onLayout = ({ nativeEvent }: LayoutChangeEvent) => {
    height.value = nativeEvent.layout.height;
    if (risen.current) return;
    risen.current = true;
    offset.value = nativeEvent.layout.height;
    void handle.expand();
  };
  return { offset, height, drag, scrolling, onLayout, handle, leaving };
}
