import { useMemo, useRef, type PropsWithChildren } from 'react';
import { Dimensions, ScrollView, View } from 'react-native';
import { initialWindowMetrics, useSafeAreaInsets } from 'react-native-safe-area-context';
import { useDragEvents } from '@/platform/dragEvents';
import { useKeyboardHeight } from '@/platform/keyboard';
import { steadyScroll } from '@/platform/steadyScroll';
import { useReadableWidth, useReducedMotion, useTokens } from '@/ui';
import { SheetFollowContext, type SheetFollow } from '../kit/sheetFollow';
import { revealOffset } from './scrollFollow';

const LEAST_BOTTOM_MARGIN = 48;

/** The status bar and the sheet's top, and room for the buttons beneath a field. */
const AROUND_FIELD = 180;

/** Scrolls the details, and follows what they ask to be shown until the reader drags them. */
export function FollowingScroller({
  onScrolled,
  children,
}: PropsWithChildren<{ onScrolled: (scrolled: boolean) => void }>) {
  const { space } = useTokens();
  const { bottom } = useSafeAreaInsets();
  const keyboard = useKeyboardHeight();
  const animated = !useReducedMotion();
  const scroller = useRef<ScrollView>(null);
  const content = useRef<View>(null);
  const view = useRef({ offset: 0, dragged: false });

  const follow = useMemo((): SheetFollow => {
    function scrollTo(element: View | null, visibleHeight: number) {
      if (!content.current) return;
      element?.measureLayout(content.current, (_x, y, _width, height) => {
        const to = revealOffset(
          { y, height },
          { offset: view.current.offset, height: visibleHeight },
        );
        if (to !== undefined) scroller.current?.scrollTo({ y: to, animated });
      });
    }
    return {
      resume: () => void (view.current.dragged = false),
      reveal(element) {
        if (view.current.dragged) return;
        // A half-open sheet is as high as an open one: its end lies below the window.
        scroller.current?.getNativeScrollRef()?.measureInWindow((_x, top, _width, height) => {
          scrollTo(element, Math.min(height, Dimensions.get('window').height - top));
        });
      },
      // A keyboard takes the sheet to its full height, where it may not have arrived yet.
      revealField: (field, keyboardHeight) =>
        scrollTo(field, Dimensions.get('window').height - keyboardHeight - AROUND_FIELD),
    };
  }, [animated]);

  const margin = Math.max(LEAST_BOTTOM_MARGIN, bottom, initialWindowMetrics?.insets.bottom ?? 0);
  return (
    <ScrollView
      ref={scroller}
      testID="call-details"
      {...useDragEvents({ onScrollBeginDrag: () => void (view.current.dragged = true) })}
      onScroll={({ nativeEvent: { contentOffset } }) => {
        view.current.offset = contentOffset.y;
        onScrolled(contentOffset.y > 0);
      }}
      scrollEventThrottle={100}
      keyboardShouldPersistTaps="handled"
      keyboardDismissMode="interactive"
      nestedScrollEnabled
      style={[{ flex: 1 }, steadyScroll]}
      contentContainerStyle={{ flexGrow: 1 }}
    >
      <View
        ref={content}
        collapsable={false}
        style={{
          flexGrow: 1,
          width: '100%',
          maxWidth: useReadableWidth(),
          alignSelf: 'center',
          paddingHorizontal: space.xl,
          paddingTop: space.sm,
          paddingBottom: margin + keyboard,
        }}
      >
        <SheetFollowContext value={follow}>{children}</SheetFollowContext>
      </View>
    </ScrollView>
  );
}
