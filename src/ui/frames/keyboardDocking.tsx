import type { ReactNode } from 'react';
import {
  StyleSheet,
  View,
  type ScrollViewProps,
  type StyleProp,
  type ViewStyle,
} from 'react-native';
import { KeyboardChatScrollView, KeyboardStickyView } from '@/platform/keyboardViews';

// All of these follow the keyboard only on a screen that calls `useFocusedKeyboard`.

type KeyboardStickyProps = {
  /** How much of it lies behind the open keyboard. */
  offset: number;
  style?: StyleProp<ViewStyle>;
  children?: ReactNode;
};

/** Stays above the keyboard. Touches pass wherever it has no content. */
export function KeyboardSticky({ offset, style, children }: KeyboardStickyProps) {
  return (
    <KeyboardStickyView offset={{ closed: 0, opened: offset }} style={[styles.open, style]}>
      {children}
    </KeyboardStickyView>
  );
}

type DockProps = { bottomInset: number; onLayout?(height: number): void; children?: ReactNode };

/** Floats on the bottom edge of its parent, or on the keyboard, which then covers `bottomInset`. */
export function ThreadComposerDock({ bottomInset, onLayout, children }: DockProps) {
  return (
    <KeyboardSticky offset={bottomInset} style={styles.dock}>
      <View onLayout={({ nativeEvent }) => onLayout?.(nativeEvent.layout.height)}>{children}</View>
    </KeyboardSticky>
  );
}

/** A list's `renderScrollComponent` that lifts its content whenever the keyboard opens. */
export function threadScroll(
  offset: number,
  onContentInsetChange?: (inset: { bottom: number }) => void,
) {
  return function renderThreadScroll(scroller: ScrollViewProps) {
    return (
      <KeyboardChatScrollView
        {...scroller}
        offset={offset}
        keyboardLiftBehavior="always"
        onContentInsetChange={onContentInsetChange}
      />
    );
  };
}

const styles = StyleSheet.create({
  open: { pointerEvents: 'box-none' },
  dock: { position: 'absolute', left: 0, right: 0, bottom: 0 },
});
