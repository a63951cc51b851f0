/*
 * Derives from a synced call what is being kept of it and the one footnote that explains it. The
 * switch, the audio and the transcript are separate answers: a failed recording leaves the switch
 * on but the audio off.
 */
import type { SyncedCall } from '@/domain';
import { recordingFailed, recordingFailedMessage } from '../recording/playback';
import { audioRetentionSummary } from '../recording/retention';
import { hasTranscriptText } from '../transcript/transcriptState';
import { joinPresent } from '../words/phrases';

/** What is being kept of a call that is under way. */
export type LiveRecording = {
  /** The owner's switch. */
  enabled: boolean;
  /** Audio is really being kept. */
  audio: boolean;
  /**
   * Stays true after transcription has failed if some text had already arrived.
   */
  transcript: boolean;
  canChange: boolean;
  footnote?: string;
};

export function callRecording(call: SyncedCall): LiveRecording {
  // A paused recording reads as switched off, although audio from before the pause may exist.
  const enabled = call.recordAudio === true && !call.recordingPaused;
  const footnote = recordingFootnote(call);
  return {
    enabled,
    audio: enabled && !recordingFailed(call.recording),
    transcript: call.capture && (call.transcriptionStatus !== 'failed' || hasTranscriptText(call)),
    canChange: call.transport === 'room',
    ...(footnote && { footnote }),
  };
}

function recordingFootnote(call: SyncedCall): string | undefined {
  const { recordAudio, audioRetention, recording } = call;
  const captionsFailed = call.capture && call.transcriptionStatus === 'failed';
  // Failures come before the ordinary states, so a paused call with failed captions reports the
  // captions. A failed recording is mentioned just while `recordAudio` is set.
  if (recordAudio && recordingFailed(recording)) {
    return captionsFailed
      ? 'Recording and captions are unavailable for this call.'
      : recordingFailedMessage;
  }
  if (captionsFailed) return 'Live captions are unavailable for this call.';
  if (!recordAudio) return call.capture ? 'Transcript on · no audio saved' : undefined;
  if (call.recordingPaused) return 'Recording off · earlier audio saved';
  return joinPresent([
    'Recorded for you',
    audioRetention && audioRetentionSummary(audioRetention, recording?.expiresAt),
  ]);
}
