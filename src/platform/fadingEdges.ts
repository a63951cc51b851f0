import type { ScrollViewProps } from 'react-native';

/** Lets the content of a scroller fade out over its last units, where there is more to come. */
export const fadingEnd = (length: number): ScrollViewProps => ({
  fadingEdgeLength: { start: 0, end: length },
});

/** The same at the top and bottom of a vertical scroller, whose style has to pass through here. */
export const fadingEdges = (
  { top, bottom }: { top: number; bottom: number },
  style?: ScrollViewProps['style'],
): ScrollViewProps => ({ fadingEdgeLength: { start: top, end: bottom }, style });
