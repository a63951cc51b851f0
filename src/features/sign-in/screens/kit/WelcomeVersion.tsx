import Constants from 'expo-constants';
import { useDeveloperVersionTap } from '@/features/updates';
import { Pressable } from '@/platform/pressable';
import { T } from '@/ui';

const versionLabel = `Version ${Constants.expoConfig?.version ?? 'unknown'}`;

/** The app's version, which also leads to the developer tools of a local build. */
export function WelcomeVersion() {
  const { version, onPress } = useDeveloperVersionTap(versionLabel, { localBuildOnly: true });
  const text = (
    <T variant="caption1" color="labelSecondary">
      {version}
    </T>
  );
  if (!onPress) return text;
  return (
    <Pressable role="button" aria-label="App version" repeatedly onPress={onPress} hitSlop={16}>
      {text}
    </Pressable>
  );
}
