/*
 * Shows the cell form's error and message, whichever are set, to screen readers too; with neither
 * it takes no room.
 */
import { View } from 'react-native';
import { T } from '@/ui';
import type { CellNumber } from '@/workspace';

export function CellFeedback({ form: { error, message } }: { form: CellNumber }) {
  if (!error && !message) return null;
  return (
    <View style={{ gap: 8, paddingHorizontal: 16, paddingVertical: 8 }}>
      {error ? <T role="alert">{error}</T> : null}
      {message ? <T aria-live="polite">{message}</T> : null}
    </View>
  );
}
