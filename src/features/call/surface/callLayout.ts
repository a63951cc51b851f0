import { useWindowDimensions } from 'react-native';
import { useSafeAreaInsets, type EdgeInsets } from 'react-native-safe-area-context';
import { useFontScale } from '@/ui';

export type CallLayout = {
  /** The buttons are smaller. */
  compact: boolean;
  /** Only two turns are shown. */
  tight: boolean;
  /** What stands side by side goes one below the other. */
  stacked: boolean;
  /** Everything above the dock scrolls as one. */
  constrained: boolean;
  insets: EdgeInsets;
};

export function useCallLayout(): CallLayout {
  const { width, height } = useWindowDimensions();
  const fontScale = useFontScale();
  return {
    compact: height < 740 || fontScale >= 1.3,
    tight: height < 620 || fontScale >= 1.6,
    stacked: width < 360 || fontScale >= 1.3,
    constrained: height < 620 || fontScale >= 1.4,
    insets: useSafeAreaInsets(),
  };
}
