/*
 * Shows written directions to the release preview tool; the link's `pr` parameter changes only the
 * heading.
 */
import { Stack, useLocalSearchParams } from 'expo-router';
import { ScrollView } from 'react-native';
import { T, useTokens } from '@/ui';
import { isPullRequestNumber } from './releaseChannel';

/** Where the link to a preview leads. It only tells the way: no link changes the release. */
export function ReleasePreview() {
  const { colors, space } = useTokens();
  // Comes from the link and may be missing, or an array if repeated, so it is checked before it is
  // shown. If `12` passes, the heading reads `PR #12`; a value that fails leaves the general
  // title.
  const { pr } = useLocalSearchParams();
  return (
    <ScrollView
      style={{ backgroundColor: colors.background }}
      contentContainerStyle={{ padding: space.xl, gap: space.lg }}
    >
      <Stack.Screen options={{ title: 'Release preview' }} />
      <T variant="headlineMedium" role="heading">
        {isPullRequestNumber(pr) ? `PR #${pr}` : 'Release preview'}
      </T>
      <T>
        Open Settings → My Card and tap Version seven times, then choose Release preview in
        Developer tools. On web or desktop, press Control/Command + Alt + Shift + D.
      </T>
      <T color="labelSecondary">Enter the PR number there, or choose Return to main release.</T>
    </ScrollView>
  );
}
