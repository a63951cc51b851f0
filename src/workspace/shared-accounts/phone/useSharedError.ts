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
  const { dismiss: dismissIssue } = issue;
  const clearError = useCallback(() => {
    clearSourceError();
    dismissIssue();
    setDismissed(directoryError);
  }, [clearSourceError, directoryError, dismissIssue]);
  const sourceError = issue.dismissed ? null : source.error;
  return { error: sourceError ?? (dismissed === null ? directoryError : null), clearError };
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
  return { dismissed: isShown && last === text, dismiss };
}
