import { Stack } from 'expo-router';
import type { NativeStackNavigationOptions } from 'expo-router/native-stack';
import { useMemo, useState } from 'react';
import { useTokens } from '@/ui';
import { scrolledBarStyle } from '@/ui/stacks';
import { SettingsList, type SettingsListProps } from '../list/SettingsList';
import { PageFrame, ReadableWidth } from './PageFrame';

export type SettingsPageProps = Omit<SettingsListProps, 'onScrolledChange'> & {
  options?: NativeStackNavigationOptions;
  /** False for a page that already stands in a `PageFrame`, or needs none. */
  frame?: boolean;
};

/** A whole page of settings, described by its sections. */
export function MaterialSettingsPage({ options, frame = true, ...list }: SettingsPageProps) {
  const tokens = useTokens();
  const [scrolled, setScrolled] = useState(false);
  const screenOptions = useMemo(
    () => ({ ...options, headerStyle: scrolledBarStyle(tokens, 'groupedBackground', scrolled) }),
    [options, tokens, scrolled],
  );
  const page = (
    <ReadableWidth>
      {/* After the frame's options, so that the colour of a scrolled bar holds. */}
      <Stack.Screen options={screenOptions} />
      <SettingsList {...list} onScrolledChange={setScrolled} />
    </ReadableWidth>
  );
  return frame ? <PageFrame>{page}</PageFrame> : page;
}
