import { createContext, useContext, useEffect, type ReactNode } from 'react';
import type { FlatListProps, StyleProp, ViewStyle } from 'react-native';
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
  const { gesture, onScroll } = useSheetScrolling();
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

/** The same for a long list, of which only the rows in view are built. */
export function SheetList<Item>(list: Omit<FlatListProps<Item>, 'CellRendererComponent'>) {
  const { gesture, onScroll } = useSheetScrolling();
  return (
    <GestureDetector gesture={gesture}>
      <Animated.FlatList
        keyboardShouldPersistTaps="handled"
        {...list}
        onScroll={onScroll}
        scrollEventThrottle={16}
      />
    </GestureDetector>
  );
}

function useSheetScrolling() {
  const scrolling = useContext(SheetScrolling);
  if (!scrolling) throw new Error('SheetScroller stands in a ModalBottomSheet');
  const { gesture, top } = scrolling;
  useEffect(() => {
    top.value = 0;
  }, [top]);
  const onScroll = useAnimatedScrollHandler(({ contentOffset }) => {
    top.value = contentOffset.y;
  });
  return { gesture, onScroll };
}
