import { useEffect, useState } from 'react';
import { useWindowDimensions, type LayoutChangeEvent } from 'react-native';
import { useAnimatedStyle, useSharedValue } from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';
import { springTo, useReducedMotion } from '@/ui';

/** Moves a sheet in and out. It has to be drawn while it is shown and until it is out of sight. */
export function useSheetSlide(shown: boolean) {
  const still = useReducedMotion();
  const window = useWindowDimensions();
  const [moving, setMoving] = useState(false);
  const [wasShown, setWasShown] = useState(shown);
  if (shown !== wasShown) {
    setWasShown(shown);
    setMoving(!still);
  }
  /** From 0, out of sight, to 1, in its place. */
  const risen = useSharedValue(0);
  const height = useSharedValue(window.height);

  useEffect(() => {
    const target = shown ? 1 : 0;
    risen.value = still
      ? target
      : springTo(target, 'standard', { overshootClamping: true }, (arrived) => {
          'worklet';
          if (arrived) scheduleOnRN(setMoving, false);
        });
  }, [risen, shown, still]);

  return {
    drawn: shown || moving,
    dimming: useAnimatedStyle(() => ({ opacity: risen.value })),
    sliding: useAnimatedStyle(() => ({
      transform: [{ translateY: (1 - risen.value) * height.value }],
    })),
    onLayout: ({ nativeEvent }: LayoutChangeEvent) => {
      height.value = nativeEvent.layout.height;
    },
  };
}
