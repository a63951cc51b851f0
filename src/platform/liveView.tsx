import { View, type ViewProps } from 'react-native';

/**
 * A view whose changes a screen reader tells: say which with `aria-live`. Android leaves out each
 * `View` that only lays out its children, and a live region would be lost with it.
 */
export function LiveView(view: ViewProps) {
  return <View collapsable={false} {...view} />;
}
