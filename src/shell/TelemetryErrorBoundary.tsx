import { type ErrorBoundaryProps, useNavigationContainerRef } from 'expo-router';
import { useEffect } from 'react';
import { View } from 'react-native';
import { dropSavedRecords } from '@/data';
import { EmptyState, ThemeProvider, useTokens } from '@/ui';
import { trackException } from '@/telemetry';

/**
 * Takes the app's place when it fails to draw, until the owner tries again. What it failed on may be
 * saved or the page itself, so the records are read anew, and the app begins where it always does.
 */
export function TelemetryErrorBoundary({ error, retry }: ErrorBoundaryProps) {
  const container = useNavigationContainerRef();
  useEffect(() => {
    trackException(error);
    dropSavedRecords().catch(trackException);
  }, [error]);

  function startOver() {
    const [root] = container.getRootState().routes;
    if (root) container.reset({ index: 0, routes: [{ name: root.name }] });
    void retry();
  }
  return (
    <ThemeProvider>
      <FailurePage onRetry={startOver} />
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
