import type { ScrollViewProps } from 'react-native';

/** Lets the content of a scroller fade out over its last units, where there is more to come. */
export const fadingEnd = (length: number): ScrollViewProps => ({
  fadingEdgeLength: { start: 0, end: length },
});
