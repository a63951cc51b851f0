// No screen places this panel: a phone has the pages of the same settings.

import type { AudioRetention } from '@/domain';
import { useOptimisticSetting } from '@/features/settings-kit';
import { recordingScope } from '@/presentation';
import { CaptureToggle, Footnote } from '@/ui';
import { useVizezActions, useVizezState } from '@/workspace';
import { RetentionChoices } from '../recording/RetentionChoices';
import { useSettingsSave } from '../saves/useSettingsSave';
import { Label, LiveNote, PanelFrame } from './panelPieces';
import { RecordingExceptions } from './RecordingExceptions';

/**
 * Two kinds of save meet here. The toggle and the retention choice each have their own optimistic
 * setting, while edits to the exception list go through the shared save function, which takes a
 * failure text and callbacks.
 */
export function CallRecordingSettings() {
  const settings = useVizezState((vizez) => vizez.callRecording);
  const { updateCallRecording } = useVizezActions();
  const { saving, save, disabled } = useSettingsSave("Couldn't save call recording settings.");
  // Mode is stored as a word, so on writes 'all' and off writes 'none'. The change spreads the
  // stored settings it is given, which keeps the retention and both exception lists as they are.
  const recording = useOptimisticSetting(
    settings.mode === 'all',
    (on) => updateCallRecording((stored) => ({ ...stored, mode: on ? 'all' : 'none' })),
    undefined,
    "Couldn't save call recording.",
  );
  const retention = useOptimisticSetting(
    settings.audioRetention,
    (audioRetention: AudioRetention) =>
      updateCallRecording((stored) => ({ ...stored, audioRetention })),
    undefined,
    "Couldn't save how long call audio is kept.",
  );
  // The exception list reads the stored mode, not the toggle's optimistic one. While a mode save
  // is running or has failed the two can differ, and an added person would land on the list of the
  // other mode, so the list is disabled then. If both saves have failed, only the recording
  // message is shown.
  return (
    <PanelFrame title="Call recording" busy={saving} inert={disabled}>
      <Footnote>{recordingScope}</Footnote>
      <CaptureToggle
        label="Record calls"
        value={recording.value}
        disabled={disabled || recording.saving}
        onChange={recording.set}
      />
      <Label>Keep audio</Label>
      <RetentionChoices
        value={retention.value}
        disabled={disabled || retention.saving}
        onChange={retention.set}
      />
      {(recording.failed || retention.failed) && (
        <LiveNote>
          {recording.failed
            ? "Call recording hasn't been saved."
            : "How long audio is kept hasn't been saved."}
        </LiveNote>
      )}
      <RecordingExceptions
        settings={settings}
        disabled={disabled || recording.saving || recording.failed}
        update={(change, options) => save(() => updateCallRecording(change), options)}
      />
      <Footnote>New settings apply to calls you make or receive from now on.</Footnote>
    </PanelFrame>
  );
}
