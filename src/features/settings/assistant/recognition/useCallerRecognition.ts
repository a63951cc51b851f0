/*
 * Gathers the stored screening state, the connection and the settings scope into one view, and
 * runs the changes to it. The switch, the retry and the refresh share a single `saving` flag, so
 * while one runs the others are disabled. The retry goes through the same `setEnabled` as the
 * switch. Failures are thrown on, and for the retry and the refresh `save` receives them.
 */
import { useState } from 'react';
import { SettingWriteFailure } from '@/data';
import { useSettingSaveFeedback, useSettingsScope } from '@/features/settings-kit';
import {
  ContactsAccessFailure,
  useVizezActions,
  useVizezShallow,
  type VizezModel,
} from '@/workspace';
import { screeningCoverageText, screeningRetryAction } from './recognitionWording';

export type RecognitionView = ReturnType<typeof useCallerRecognition>;

/**
 * The selector returns a new object each time, so its fields are reduced to text, booleans and
 * null. A shallow comparison can then find two results equal, which a nested coverage object would
 * prevent.
 */
const selectScreening = (vizez: VizezModel) => ({
  enabled: vizez.screeningContactsEnabled,
  coverage: screeningCoverageText(vizez.screeningCoverage),
  syncError: vizez.screeningSyncError,
  failedDirection: vizez.screeningFailedDirection,
  snapshotError: Boolean(vizez.screeningSnapshotError),
  recovering: vizez.screeningSnapshotRecovering,
  connected: vizez.connected,
});

export function useCallerRecognition() {
  const { failedDirection, ...screening } = useVizezShallow(selectScreening);
  const { setScreeningContacts, recoverScreeningSnapshot } = useVizezActions();
  const { shared, accountName } = useSettingsScope();
  const { save } = useSettingSaveFeedback("Couldn't update caller recognition.");
  const [saving, setSaving] = useState(false);
  const [accessFailed, setAccessFailed] = useState(false);

  // The flag is cleared on failure as well, and the rejection still reaches the caller.
  function whileSaving(job: () => Promise<unknown>): Promise<unknown> {
    setSaving(true);
    return job().finally(() => setSaving(false));
  }

  async function setEnabled(enabled: boolean): Promise<void> {
    setAccessFailed(false);
    await whileSaving(async () => {
      try {
        await setScreeningContacts(enabled);
      } catch (error) {
        // Records whether contacts access was the cause, since that case hides the retry. The
        // error is thrown again so that the caller still learns that the change failed.
        setAccessFailed(error instanceof ContactsAccessFailure);
        throw error;
      }
    });
  }

  async function repair(): Promise<void> {
    const outcome = await recoverScreeningSnapshot();
    // Recovery reports failure as a value, so it is turned into an exception here. Without that,
    // `save` would take a failed refresh for a success. `repair` passes itself along as the job to
    // repeat.
    if (outcome._tag === 'Failed') throw new SettingWriteFailure(outcome.cause, repair);
  }

  // Missing access is mended in the system's settings, to which its snackbar leads.
  const retry = accessFailed ? null : screeningRetryAction(screening.syncError, failedDirection);
  return {
    ...screening,
    available: !shared,
    editable: screening.connected && !shared && !saving,
    saving,
    retry,
    retryEnabled: screening.connected && !saving,
    refreshEnabled: !screening.recovering && !saving,
    accountName,
    setEnabled,
    // Sends the direction that failed: true shares the list again, false removes it again.
    runRetry() {
      if (retry) void save(() => setEnabled(retry.enabled), { retry: 'idempotent' });
    },
    recover() {
      void save(() => whileSaving(repair), { failure: "Couldn't refresh caller recognition." });
    },
  };
}
