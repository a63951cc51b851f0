import { router } from 'expo-router';
import type { ComponentRef, PropsWithChildren, Ref } from 'react';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useFocusedKeyboard } from '@/platform/focusedKeyboard';
import { KeyboardAwareScrollView } from '@/platform/keyboardViews';
import { IconButton, useTokens } from '@/ui';

export type PageScroller = ComponentRef<typeof KeyboardAwareScrollView>;

type PageColumnProps = PropsWithChildren<{ maxWidth?: number; ref?: Ref<PageScroller> }>;

/** The scrolling body of a page that is no settings list. Taps reach it while the keyboard is up. */
export function PageColumn({ maxWidth, ref, children }: PageColumnProps) {
  const { space } = useTokens();
  const { bottom } = useSafeAreaInsets();
  useFocusedKeyboard();
  return (
    <KeyboardAwareScrollView
      ref={ref}
      bottomOffset={space.xxl}
      keyboardShouldPersistTaps="handled"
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
  );
}

/** A page that was opened by a link has nothing behind it. */
export function leavePage(): void {
  if (router.canGoBack()) router.back();
  else router.replace('/');
}

/** The header of a form that covers the screen: a cross in the place of the back arrow. */
export const closingHeader = (label: string) => ({
  headerBackVisible: false,
  headerLeft: () => <IconButton label={label} icon="close" onPress={leavePage} />,
});
