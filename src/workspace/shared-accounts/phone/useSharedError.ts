import { useCallback, useState } from 'react';
import type { SharedSource } from '../source/useSharedWorkspaceSource';

/**
 * The source's error, else the directory's. The directory keeps its own for the account's pages,
 * so dismissing that one only hides it here, until it has passed or another has come.
 */
export function useSharedError(source: SharedSource, directoryError: string | null) {
  const [dismissed, setDismissed] = useState<string | null>(null);
  if (dismissed !== null && dismissed !== directoryError) setDismissed(null);
  const { clearError: clearSourceError } = source;
  const clearError = useCallback(() => {
    clearSourceError();
    setDismissed(directoryError);
  }, [clearSourceError, directoryError]);
  return { error: source.error ?? (dismissed === null ? directoryError : null), clearError };
}
