import { useCallback, useState } from 'react';
import type { SharedSource } from '../source/useSharedWorkspaceSource';

/**
 * The source's error, else the directory's. The directory keeps its own for the account's pages,
 * so dismissing that one only hides it here, until it has passed or another has come.
 */
export function useSharedError(
  source: SharedSource,
  directoryError: string | null,
  accountId = '',
) {
  const issue = useServiceIssue(source, accountId);
  const [dismissed, setDismissed] = useState<string | null>(null);
  if (dismissed !== null && dismissed !== directoryError) setDismissed(null);
  const { clearError: clearSourceError } = source;
  const { isShown: showsIssue, dismiss: dismissIssue } = issue;
  const clearError = useCallback(() => {
    if (!showsIssue) clearSourceError();
    setDismissed(directoryError);
  }, [clearSourceError, directoryError, showsIssue]);
  const dismissError = useCallback(() => {
    dismissIssue();
    clearError();
  }, [clearError, dismissIssue]);
  const sourceError = issue.dismissed ? null : source.error;
  const error = sourceError ?? (dismissed === null ? directoryError : null);
  return { error, clearError, dismissError };
}

/** The service's own notice comes with every read, but is shown only until it is dismissed. */
function useServiceIssue({ error, workspace }: SharedSource, accountId: string) {
  const [seen, see] = useState<Readonly<Record<string, string | undefined>>>({});
  const text = workspace?.serviceIssue;
  const last = seen[accountId];
  if (workspace && last !== undefined && last !== text) see({ ...seen, [accountId]: undefined });
  const isShown = text !== undefined && error === text;
  const dismiss = useCallback(() => {
    if (isShown) see((others) => ({ ...others, [accountId]: text }));
  }, [accountId, isShown, text]);
  return { isShown, dismissed: isShown && last === text, dismiss };
}
