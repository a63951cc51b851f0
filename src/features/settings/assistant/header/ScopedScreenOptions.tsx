import { Stack } from 'expo-router';
import type { NativeStackNavigationOptions } from 'expo-router/native-stack';
import { useMemo } from 'react';
import { useSettingsScope } from '@/features/settings-kit';
import { type Heading, LineHeaderTitle } from './LineHeaderTitle';

type Options = NativeStackNavigationOptions & { title: string };

/** Options are merged into a screen's earlier ones, so a heading that is gone has to be unset. */
export function headedOptions(options: Options, heading: Heading | undefined): Options {
  if (!heading) return { ...options, headerTitle: undefined };
  return { ...options, title: heading.title, headerTitle: () => <LineHeaderTitle {...heading} /> };
}

/** Names the shared account whose settings a page changes. */
export function useScopedOptions(options: Options): Options {
  const { account } = useSettingsScope();
  return useMemo(
    () =>
      headedOptions(options, account && { title: options.title, subtitle: account.name, account }),
    [options, account],
  );
}

export function ScopedScreenOptions({ options }: { options: Options }) {
  return <Stack.Screen options={useScopedOptions(options)} />;
}
