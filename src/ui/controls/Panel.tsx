import type { ReactNode } from 'react';
import { View, type StyleProp, type ViewStyle } from 'react-native';
import { useTheme } from '../theme';

export type PanelProps = { children?: ReactNode; style?: StyleProp<ViewStyle> };

/** A raised card around a group of things. */
export function Panel({ children, style }: PanelProps) {
  return <View style={[useTheme().s.panel, style]}>{children}</View>;
}

/** The ground of bars and toolbars. Its colour holds over the caller's. */
export function Chrome({ children, style }: PanelProps) {
  return <View style={[style, { backgroundColor: useTheme().c.chrome }]}>{children}</View>;
}
