/*
 * Fades a scroller's edges with CSS masks: content shows where the gradient is black and vanishes
 * where it is transparent.
 */
import type { ScrollViewProps, ViewStyle } from 'react-native';
import type * as Phone from './fadingEdges';

export const fadingEnd = (length: number): ScrollViewProps => ({
  style: {
    maskImage: `linear-gradient(to right, black calc(100% - ${length}px), transparent)`,
  } as ViewStyle,
});

/**
 * The mask follows the caller's style and so replaces a maskImage in it.
 */
export const fadingEdges: typeof Phone.fadingEdges = ({ top, bottom }, style) => ({
  style: [
    style,
    {
      maskImage: `linear-gradient(transparent, black ${top}px, black calc(100% - ${bottom}px), transparent)`,
    } as ViewStyle,
  ],
});
