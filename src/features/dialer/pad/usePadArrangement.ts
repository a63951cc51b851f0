import { useState } from 'react';
import { useWindowDimensions, type LayoutChangeEvent } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useFontScale } from '@/ui';
import { expectedPadWidth, padArrangement } from './padSizes';

/** How the pad is laid out in this window. Until `onLayout` has told its width, that is expected. */
export function usePadArrangement({ titled = false } = {}) {
  const window = useWindowDimensions();
  const { top, bottom, left, right } = useSafeAreaInsets();
  const [measured, setMeasured] = useState<number>();
  return {
    ...padArrangement({
      width: measured ?? expectedPadWidth(window.width - left - right),
      safeWindowHeight: window.height - top - bottom,
      fontScale: useFontScale(),
      titled,
    }),
    onLayout({ nativeEvent: { layout } }: LayoutChangeEvent) {
      if (layout.width >= 1) setMeasured(Math.floor(layout.width));
    },
  };
}
