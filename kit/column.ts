import type { ViewStyle } from 'react-native';

/** For examples that take the whole width, one under the other. */
export const column: ViewStyle = {
  flexDirection: 'column',
  flexWrap: 'nowrap',
  alignItems: 'stretch',
};
