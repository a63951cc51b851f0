import { View, type ViewProps } from 'react-native';

/**
 * A view whose changes a screen reader tells: say which with `aria-live`. Android takes the children
 * out of each `View` that only lays them out or has a background, and nothing would change in it.
 */
export function LiveView(view: ViewProps) {
  return <View collapsable={false} {...view} />;
}
