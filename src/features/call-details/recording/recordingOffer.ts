import type { LiveCallRecord } from '@/domain';
import { audioAvailableUntil, callIsLive, recordingPlayerModel } from '@/presentation';
import { hasTranscript } from '../transcript/transcriptWording';

export type RecordingChoice = {
  source?: { url: string };
  /** Tells of the recording's state, where that needs telling. */
  message?: string;
  failed: boolean;
};

/** How much is made of it when a call has no transcript. */
export type MissingTranscriptMode = 'none' | 'section' | 'line';

export type RecordingOffer = {
  choice: RecordingChoice;
  /** Whether there is a recording panel. */
  shown: boolean;
  missing: MissingTranscriptMode;
};

export function recordingOffer(
  call: LiveCallRecord,
  connected: boolean,
  openedAt: number,
): RecordingOffer {
  const live = callIsLive(call.status);
  const model =
    connected && call.recording
      ? recordingPlayerModel(call.recording, {
          openedAt,
          live,
          availableUntil: audioAvailableUntil(call),
        })
      : undefined;
  const { fullCall: source, notice } = model ?? {};
  const offered = Boolean(source ?? notice);
  // A caller's message stands for itself, without words about what else was kept.
  const plainCall = connected && !call.intake;
  const whenMissing = offered ? 'section' : 'line';
  return {
    choice: { source, message: notice?.text, failed: notice?.tone === 'alert' },
    shown: offered || (plainCall && hasTranscript(call)),
    missing: plainCall && !live ? whenMissing : 'none',
  };
}
