import { Stack } from 'expo-router';
import type { NativeStackNavigationOptions } from 'expo-router/native-stack';
import { useMemo, useState } from 'react';
import { useTokens } from '@/ui';
import { type PageColor, scrolledBarStyle } from '@/ui/stacks';

/**
 * The bar of a page, to be drawn within it, which sets itself off once the page has left its top.
 * Every scroller of a settings page tells it so.
 */
export function useScrolledBar(
  options?: NativeStackNavigationOptions,
  page: PageColor = 'groupedBackground',
) {
  const tokens = useTokens();
  const [scrolled, setScrolled] = useState(false);
  const screenOptions = useMemo(
    () => ({ ...options, headerStyle: scrolledBarStyle(tokens, page, scrolled) }),
    [options, page, scrolled, tokens],
  );
  return { bar: <Stack.Screen options={screenOptions} />, setScrolled };
}
