/*
 * Fades a scroller's content towards the right with a CSS mask.
 */
import type { ScrollViewProps, ViewStyle } from 'react-native';

export const fadingEnd = (length: number): ScrollViewProps => ({
  style: {
    maskImage: `linear-gradient(to right, black calc(100% - ${length}px), transparent)`,
  } as ViewStyle,
});
