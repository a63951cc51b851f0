// No screen places this panel: a phone has the pages of the same settings.

import { useOptimisticSetting } from '@/features/settings-kit';
import { Button, CaptureToggle, Footnote } from '@/ui';
import { recognitionFootnote, refreshLabel } from '../recognition/recognitionWording';
import { useCallerRecognition } from '../recognition/useCallerRecognition';
import { LiveNote, PanelFrame } from './panelPieces';

/**
 * The recognition hook owns the saved flag, the coverage text and the recovery actions, and this
 * panel only wires them to controls. The toggle shows the optimistic value; the retry and refresh
 * buttons call the hook directly and do not pass through the optimistic setting.
 */
export function CallHandlingSettings() {
  const view = useCallerRecognition();
  const { saving, connected, retry } = view;
  // The setter receives the wanted state rather than a flip, so sending the same save twice ends
  // in the same place. That is what the idempotent retry option depends on.
  const recognizing = useOptimisticSetting(
    view.enabled,
    view.setEnabled,
    undefined,
    "Couldn't save caller recognition.",
    { retry: 'idempotent' },
  );
  // Refresh does not use this flag. It follows refreshEnabled from the hook.
  const disabled = saving || !connected;
  return (
    <PanelFrame title="Caller recognition" busy={saving} inert={saving}>
      <CaptureToggle
        label="Recognize my contacts"
        value={recognizing.value}
        disabled={disabled}
        onChange={recognizing.set}
      />
      <Footnote>{`${recognitionFootnote} ${view.coverage}`}</Footnote>
      {retry && <Button quiet label={retry.label} disabled={disabled} onPress={view.runRetry} />}
      {view.snapshotError && (
        <>
          <LiveNote>Caller screening was saved. Refresh to see the latest settings.</LiveNote>
          <Button
            secondary
            label={refreshLabel(view.recovering)}
            disabled={!view.refreshEnabled}
            onPress={view.recover}
          />
        </>
      )}
      {!connected && (
        <LiveNote>Offline · Saved settings are visible. Reconnect to make changes.</LiveNote>
      )}
    </PanelFrame>
  );
}
