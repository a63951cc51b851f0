import { useMemo } from 'react';
import {
  cancelAnimation,
  Extrapolation,
  interpolate,
  useAnimatedStyle,
  useSharedValue,
} from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';
import { springTo, useReducedMotion } from '@/ui';

/** Up to here the search follows a back gesture; beyond it, it is closing. */
export const collapsePreview = 0.5;

const clamped = { overshootClamping: true };

export function collapseRange(value: number, input: number[], output: number[]): number {
  'worklet';
  return interpolate(value, input, output, Extrapolation.CLAMP);
}

export type SearchCollapse = ReturnType<typeof useSearchCollapse>;

/** `collapse` is 0 while the search is open, and 1 when it is folded into Home's pill. */
export function useSearchCollapse() {
  const still = useReducedMotion();
  const collapse = useSharedValue(1);
  /** The side to which the content shifts as it folds. */
  const leaning = useSharedValue(0);

  return useMemo(() => {
    function jumpTo(value: number) {
      collapse.value = value;
      leaning.value = 0;
    }
    function open() {
      collapse.value = springTo(0, 'standard', clamped);
    }
    return {
      collapse,
      leaning,
      expand() {
        jumpTo(still ? 0 : 1);
        if (!still) open();
      },
      /** `done` is not called when something else takes the value over first. */
      finish(done: () => void) {
        if (still) return done();
        collapse.value = springTo(1, 'effects', clamped, (finished) => {
          'worklet';
          if (finished) scheduleOnRN(done);
        });
      },
      reset: () => jumpTo(0),
      fold: () => jumpTo(1),
      preview: {
        start(edge: string) {
          cancelAnimation(collapse);
          leaning.value = edge === 'right' ? -1 : 1;
        },
        progress(fraction: number) {
          if (!still) collapse.value = fraction * collapsePreview;
        },
        cancel: open,
      },
    };
  }, [collapse, leaning, still]);
}

export function useCollapsingContent({ collapse, leaning }: SearchCollapse) {
  const folding = useAnimatedStyle(() => ({
    opacity: collapseRange(collapse.value, [0, collapsePreview, 1], [1, 0.7, 0]),
    transform: [
      { translateX: collapseRange(collapse.value, [0, 1], [0, 16]) * leaning.value },
      { scale: collapseRange(collapse.value, [0, 1], [1, 0.9]) },
    ],
  }));
  return [{ flex: 1, transformOrigin: 'top' }, folding];
}
