import { createContext, useContext, type ReactNode } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';
import { GestureDetector, type NativeGesture } from 'react-native-gesture-handler';
import Animated, { useAnimatedScrollHandler, type SharedValue } from 'react-native-reanimated';

/** What a sheet and the scroller in it tell each other, as one finger moves both. */
export type SheetScrollingState = { gesture: NativeGesture; top: SharedValue<number> };

export const SheetScrolling = createContext<SheetScrollingState | undefined>(undefined);

/** The scrolling body of a sheet: pulled down at its top, it takes the sheet along. */
export function SheetScroller({
  style,
  children,
}: {
  style?: StyleProp<ViewStyle>;
  children?: ReactNode;
}) {
  const scrolling = useContext(SheetScrolling);
  if (!scrolling) throw new Error('SheetScroller stands in a ModalBottomSheet');
  const { gesture, top } = scrolling;
  const onScroll = useAnimatedScrollHandler(({ contentOffset }) => {
    top.value = contentOffset.y;
  });
  return (
    <GestureDetector gesture={gesture}>
      <Animated.ScrollView
        onScroll={onScroll}
        scrollEventThrottle={16}
        keyboardShouldPersistTaps="handled"
        style={[{ flexGrow: 0 }, style]}
      >
        {children}
      </Animated.ScrollView>
    </GestureDetector>
  );
}
