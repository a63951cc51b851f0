/*
 * Shows how long a quote still holds, as a shrinking bar with a text under it, both worked out
 * from the same count of seconds. For a screen reader the two are one timer with its own spoken
 * wording. When time runs short, bar colour and text weight change together.
 */
import { View } from 'react-native';
import { useSecondsLeft } from '@/presentation';
import { T, useTokens, WavyProgressBar, withAlpha } from '@/ui';
import { quoteLifetimeMs, quoteRunningOut, quoteSpoken, quoteText } from '@/workspace';

export function QuoteCountdown({ deadline }: { deadline: number }) {
  const { material, space } = useTokens();
  // The bar's share is capped at 1, so a deadline more than one quote lifetime away shows a full
  // bar.
  const seconds = useSecondsLeft(deadline);
  const runningOut = quoteRunningOut(seconds);
  return (
    <View
      accessible
      role="timer"
      aria-label={quoteSpoken(seconds)}
      style={{ alignSelf: 'stretch', alignItems: 'center', gap: space.sm, paddingTop: space.md }}
    >
      <WavyProgressBar
        still
        progress={Math.min(1, (seconds * 1000) / quoteLifetimeMs)}
        color={runningOut ? material.error : material.primary}
        trackColor={withAlpha(material.onPrimaryContainer, 0.16)}
        style={{ width: '62%', alignSelf: 'center' }}
      />
      <T variant="bodySmall" color="onYouSoft" tabular weight={runningOut ? '600' : undefined}>
        {quoteText(seconds)}
      </T>
    </View>
  );
}
