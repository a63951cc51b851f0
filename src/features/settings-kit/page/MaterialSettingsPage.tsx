import type { NativeStackNavigationOptions } from 'expo-router/native-stack';
import { SettingsList, type SettingsListProps } from '../list/SettingsList';
import { PageFrame, ReadableWidth } from './PageFrame';
import { useScrolledBar } from './useScrolledBar';

export type SettingsPageProps = Omit<SettingsListProps, 'onScrolledChange'> & {
  options?: NativeStackNavigationOptions;
  /** False for a page that already stands in a `PageFrame`, or needs none. */
  frame?: boolean;
};

/** A whole page of settings, described by its sections. */
export function MaterialSettingsPage({ options, frame = true, ...list }: SettingsPageProps) {
  const { bar, setScrolled } = useScrolledBar(options);
  const page = (
    <ReadableWidth>
      {/* After the frame's options, so that the colour of a scrolled bar holds. */}
      {bar}
      <SettingsList {...list} onScrolledChange={setScrolled} />
    </ReadableWidth>
  );
  return frame ? <PageFrame>{page}</PageFrame> : page;
}
