// Only `AssistantComposerSheet` uses this, which no screen opens.

import { audioRetentionSummary } from '@/presentation';
import { CaptureToggle, Footnote } from '@/ui';
import { useVizezState } from '@/workspace';
import { useAssistantCallActions } from '../assistant-call/task/assistantCallActions';
import { useCallCapture } from '../dial/dialState';

/**
 * The two switches depend on one another. Recording brings a transcript with it, so while
 * `capture` is off the second label names both effects, and while it is on the label speaks of the
 * recording alone.
 */
export function CallCaptureControls({ transcriptDescription }: { transcriptDescription: string }) {
  const { setCapture, setRecordAudio } = useAssistantCallActions();
  const { capture, recordAudio } = useCallCapture();
  // Taken from the workspace's recording settings, not from the draft: how long audio is kept
  // isn't chosen per call. It is put into words only while recording is on.
  const retention = useVizezState((vizez) => vizez.callRecording.audioRetention);
  return (
    <>
      <CaptureToggle label="Transcribe and summarize" value={capture} onChange={setCapture} />
      {capture && <Footnote>{transcriptDescription}</Footnote>}
      <CaptureToggle
        label={capture ? 'Save call recording' : 'Record and transcribe'}
        value={recordAudio}
        onChange={setRecordAudio}
      />
      {recordAudio && <Footnote>{audioRetentionSummary(retention)}</Footnote>}
    </>
  );
}
