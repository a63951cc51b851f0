import type { ComponentRef, PropsWithChildren, Ref } from 'react';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useFocusedKeyboard } from '@/platform/focusedKeyboard';
import { KeyboardAwareScrollView } from '@/platform/keyboardViews';
import { useTokens } from '@/ui';
import type { PageColor } from '@/ui/stacks';
import { useScrolledBar } from './useScrolledBar';

export type PageScroller = ComponentRef<typeof KeyboardAwareScrollView>;

type PageColumnProps = PropsWithChildren<{
  maxWidth?: number;
  /** What the page sits on. */
  page?: PageColor;
  ref?: Ref<PageScroller>;
}>;

/** The scrolling body of a page that is no settings list. Taps reach it while the keyboard is up. */
export function PageColumn({ maxWidth, page, ref, children }: PageColumnProps) {
  const { space } = useTokens();
  const { bottom } = useSafeAreaInsets();
  const { bar, setScrolled } = useScrolledBar(undefined, page);
  useFocusedKeyboard();
  return (
    <>
      {bar}
      <KeyboardAwareScrollView
        ref={ref}
        // As high as its content, it would squeeze the card of a call above it.
        style={{ flex: 1 }}
        bottomOffset={space.xxl}
        keyboardShouldPersistTaps="handled"
        onScroll={({ nativeEvent }) => setScrolled(nativeEvent.contentOffset.y > 0)}
        contentContainerStyle={{
          width: '100%',
          maxWidth,
          alignSelf: 'center',
          gap: space.xl,
          padding: space.lg,
          paddingBottom: bottom + space.xxl,
        }}
      >
        {children}
      </KeyboardAwareScrollView>
    </>
  );
}
