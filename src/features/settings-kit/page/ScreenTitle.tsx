/*
 * Sets a screen's title and back label from within that screen, through memoized options.
 */
import { Stack } from 'expo-router';
import { useMemo } from 'react';

export function ScreenTitle({ title, back = 'Back' }: { title: string; back?: string }) {
  const options = useMemo(() => ({ title, headerBackTitle: back }), [title, back]);
  return <Stack.Screen options={options} />;
}
