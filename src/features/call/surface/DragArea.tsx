import type { ReactNode } from 'react';
import { View, type StyleProp, type ViewStyle } from 'react-native';
import { GestureDetector, type PanGesture } from 'react-native-gesture-handler';

type DragAreaProps = { drag?: PanGesture; style?: StyleProp<ViewStyle>; children: ReactNode };

/** Where the call can be pulled down. Without the gesture it is a plain box, free to be scrolled. */
export function DragArea({ drag, style, children }: DragAreaProps) {
  const box = (
    <View collapsable={false} style={style}>
      {children}
    </View>
  );
  return drag ? <GestureDetector gesture={drag}>{box}</GestureDetector> : box;
}
