/*
 * Turns the list's scroll position into two animated values: the lift of the search bar and the
 * offset that slides the dock away. The scroll handler drives both, and an effect steps in when
 * the dock gets pinned without any scrolling.
 */
import { useEffect } from 'react';
import { useAnimatedScrollHandler, useSharedValue } from 'react-native-reanimated';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useMinimizedCall } from '@/features/call';
import { springTo, useReducedMotion } from '@/ui';
import { homeToolbarHeight, homeToolbarMargin } from '../toolbar/AndroidHomeToolbar';
import { dockAfterScroll, type Dock } from '../toolbar/dockHiding';

const LIFT_WITHIN = 16;
const clamped = { overshootClamping: true };

/** What moves with the list. It all runs beside the script: scrolling draws nothing again. */
export function useHomeScroll() {
  // The distance that the dock slides to hide, counted from the bottom edge with the safe area
  // included.
  const dockReserve = useSafeAreaInsets().bottom + homeToolbarMargin + homeToolbarHeight + 16;
  const reducedMotion = useReducedMotion();
  const pinned = useMinimizedCall() || reducedMotion;
  const dock = useSharedValue<Dock>({ shown: true, anchor: 0 });
  const dockOffset = useSharedValue(0);
  /** From 0 to 1 as the first content passes under the search bar. */
  const lift = useSharedValue(0);

  const onScroll = useAnimatedScrollHandler(({ contentOffset: { y } }) => {
    // Kept between 0 and 1: a y of 8 gives 0.5, 16 and beyond give 1, and pulling past the top to
    // -20 gives 0.
    lift.value = Math.min(Math.max(y / LIFT_WITHIN, 0), 1);
    const next = dockAfterScroll(dock.value, y, pinned);
    // The spring starts only when shown flips; starting it at each scroll event would keep it from
    // settling.
    if (next.shown !== dock.value.shown) {
      dockOffset.value = springTo(next.shown ? 0 : dockReserve, 'standard', clamped);
    }
    dock.value = next;
  });

  useEffect(() => {
    // A call can be minimized while the list lies still, and then no scroll event would bring a
    // hidden dock back. With reduced motion it jumps into place.
    if (!pinned || dock.value.shown) return;
    dock.value = { ...dock.value, shown: true };
    dockOffset.value = reducedMotion ? 0 : springTo(0, 'standard', clamped);
  }, [dock, dockOffset, pinned, reducedMotion]);

  return { onScroll, lift, dockOffset, dockReserve };
}
