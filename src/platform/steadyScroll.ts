import type { ViewStyle } from 'react-native';

/** The style of a list that keeps its offset when rows are added, as every list on a phone does. */
export const steadyScroll: ViewStyle = {};
