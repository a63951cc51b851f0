import { router } from 'expo-router';
import { EmptyState } from '@/ui';

/** Where a link leads that the app doesn't know. */
export function PageNotFound() {
  return (
    <EmptyState
      glyph="help"
      title="This page isn't here"
      detail="The link may be old or incomplete."
      action={{ label: 'Back to Home', onPress: () => router.replace('/inbox') }}
    />
  );
}
