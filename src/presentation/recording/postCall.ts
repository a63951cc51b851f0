import type { CallRecording, LiveCallRecord } from '@/domain';
import { recordingProcessing, savedRecordingSource } from './playback';

export const transcriptFailedOverCaptions =
  "The transcript couldn't be made. The live captions are shown below.";

/** Shown where there is no audio to play. */
export function missingAudioLabel(call: LiveCallRecord): string {
  if (!call.capture) return 'Not saved';
  if (call.recordAudio === false) return "Audio wasn't kept for this call";
  return call.postCallStatus === 'processing' ? 'Audio not available yet' : 'No audio available';
}

/** Whether opening the call is the owner's first review of it. */
export function shouldReportReview(call: LiveCallRecord): boolean {
  return (
    call.postCallStatus === 'complete' &&
    call.transcriptReviewedAt === undefined &&
    Boolean(call.summary.trim() || call.transcript.trim() || call.transcriptSegments?.length)
  );
}

/** While the recording is still being made, the work after the call has not failed for good. */
export function postCallState(call: LiveCallRecord): LiveCallRecord['postCallStatus'] {
  return call.postCallStatus === 'failed' && recordingProcessing(call.recording)
    ? 'processing'
    : call.postCallStatus;
}

export function postCallFailure({ postCallError }: LiveCallRecord): string | undefined {
  return postCallError && !/\bstill pending\b/i.test(postCallError) ? postCallError : undefined;
}

export function transcriptFailedMessage(recording: CallRecording | undefined): string {
  return savedRecordingSource(recording)
    ? "The transcript couldn't be made. The recording is kept."
    : "The transcript couldn't be made.";
}
