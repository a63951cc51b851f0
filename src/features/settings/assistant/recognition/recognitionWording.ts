/*
 * Turns the state of caller recognition into sentences and into the list of repair actions. The
 * hook beside it uses the coverage text and the retry choice while building its view. The finished
 * view then comes back here for the footer and the actions. Nothing here holds state: the actions
 * carry handlers that the view supplies.
 */
import { joinPresent } from '@/presentation';
import type { VizezModel } from '@/workspace';
import type { RecognitionView } from './useCallerRecognition';

export const recognitionFootnote =
  "Zandle matches callers against your contacts' numbers, so a contact gets your Other contacts rule instead of Unknown, even while this device is offline. Only numbers are shared; names and notes stay on this device. Turning it off removes this device's list.";

/**
 * A count of zero yields false in place of a sentence. With 12 numbers, 2 unresolved and none
 * ambiguous or over the limit, the text is the 12 that can be matched, then the 2 that could not
 * be resolved.
 */
export function screeningCoverageText(coverage: VizezModel['screeningCoverage']): string {
  const { numbers, unresolved, ambiguous, overLimit } = coverage;
  return joinPresent(
    [
      `${numbers.length} numbers can be matched.`,
      unresolved > 0 && `${unresolved} could not be resolved; save them with a + country code.`,
      ambiguous > 0 &&
        `${ambiguous} are ambiguous across your line countries; save them with a + country code.`,
      overLimit > 0 && `${overLimit} exceed the screening limit.`,
    ],
    ' ',
  );
}

/** What failed is sent again: the list, or its removal. */
export function screeningRetryAction(syncError: string | null, failedDirection: boolean | null) {
  // `failedDirection` is compared with null because false is a real value: it means that turning
  // recognition off failed.
  if (!syncError || failedDirection === null) return null;
  const label = failedDirection
    ? 'Screening list needs an update. Retry'
    : 'Removing contacts failed. Retry removal';
  // `enabled` is the switch value to send again, not whether the button can be pressed. That comes
  // from the view's `retryEnabled`.
  return { enabled: failedDirection, label };
}

export function recognitionFooter(view: RecognitionView): string {
  // In a shared workspace this sentence replaces the whole footer, so neither coverage nor the
  // offline note appears there.
  if (!view.available) {
    return `Caller recognition uses the contacts on your phone, so it's set in Personal, not in ${view.accountName}.`;
  }
  const offline = !view.connected && 'Offline · Reconnect to change caller recognition.';
  return joinPresent([recognitionFootnote, view.enabled && view.coverage, offline], '\n\n');
}

export function refreshLabel(recovering: boolean): string {
  return recovering ? 'Refreshing saved settings…' : 'Refresh saved settings';
}

export type RecognitionAction = {
  id: 'retry' | 'refresh';
  title: string;
  footer?: string;
  enabled: boolean;
  onPress: () => void;
};

/**
 * Both actions can be present at once, and the retry then stands first. An empty list adds no
 * sections to the page.
 */
export function recognitionActions(view: RecognitionView): RecognitionAction[] {
  const actions: RecognitionAction[] = [];
  if (view.retry) {
    actions.push({
      id: 'retry',
      title: view.retry.label,
      footer: view.syncError ?? undefined,
      enabled: view.retryEnabled,
      onPress: view.runRetry,
    });
  }
  if (view.snapshotError) {
    actions.push({
      id: 'refresh',
      title: refreshLabel(view.recovering),
      footer: 'Caller recognition was saved. Refresh to see the latest settings.',
      enabled: view.refreshEnabled,
      onPress: view.recover,
    });
  }
  return actions;
}
