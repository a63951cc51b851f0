/*
 * Fits a page into its navigator and its screen: `PageFrame` gives it an opaque header and the
 * content inset, `ReadableWidth` centres it and caps its width.
 */
import { Stack } from 'expo-router';
import { type PropsWithChildren, useMemo } from 'react';
import { View } from 'react-native';
import { NativeContentInset } from '@/features/sections';
import { useReadableWidth, useTokens } from '@/ui';

/** An opaque header, and the page beneath the workspace's notice and the banner of a call. */
export function PageFrame({ children }: PropsWithChildren) {
  const backgroundColor = useTokens().hex.groupedBackground;
  // Kept while the colour stays the same, so that a redraw doesn't hand the navigator new options.
  const options = useMemo(
    () => ({
      headerTransparent: false,
      headerStyle: { backgroundColor },
    }),
    [backgroundColor],
  );
  return (
    <>
      <Stack.Screen options={options} />
      <NativeContentInset>{children}</NativeContentInset>
    </>
  );
}

export function ReadableWidth({ children }: PropsWithChildren) {
  const maxWidth = useReadableWidth();
  return <View style={{ flex: 1, width: '100%', maxWidth, alignSelf: 'center' }}>{children}</View>;
}
