import type { ErrorBoundaryProps } from 'expo-router';
import { useEffect } from 'react';
import { View } from 'react-native';
import { EmptyState, ThemeProvider, useTokens } from '@/ui';
import { trackException } from '@/telemetry';

/** Takes the app's place when it fails to draw, until the owner tries again. */
export function TelemetryErrorBoundary({ error, retry }: ErrorBoundaryProps) {
  useEffect(() => trackException(error), [error]);
  return (
    <ThemeProvider>
      <FailurePage onRetry={() => void retry()} />
    </ThemeProvider>
  );
}

function FailurePage({ onRetry }: { onRetry: () => void }) {
  const { colors } = useTokens();
  return (
    <View style={{ flex: 1, backgroundColor: colors.groupedBackground }}>
      <EmptyState
        announcement="alert"
        glyph="error"
        title="Something went wrong"
        detail="Zandle couldn't show this page."
        action={{ label: 'Try again', onPress: onRetry, prominent: true }}
      />
    </View>
  );
}
