import type { LiveCallRecord } from '@/domain';
import { callHasEnded } from '../calls/callStatus';
import type { PresentedCall } from '../calls/presentedCall';
import { recordingAvailable } from '../recording/playback';
import { hasTranscriptText, savedRevision } from '../transcript/transcriptState';
import { joinPresent } from '../words/phrases';

/** What the service writes in place of a summary when there was nothing to sum up. */
export const NO_REQUEST_SUMMARY = 'No request was captured.';
const noSummaries = ['', 'No speech was transcribed.', NO_REQUEST_SUMMARY];

/** A presented call carries its error in place of a missing summary; that is none either. */
export function callSummary(call: LiveCallRecord): string | undefined {
  const summary = call.summary.trim();
  return noSummaries.includes(summary) || summary === call.error?.trim() ? undefined : summary;
}

/** Names what the call's details hold. */
export function callDetailsLabel(call: LiveCallRecord): string {
  return joinPresent([
    recordingAvailable(call, Date.now()) && 'Recording',
    hasTranscriptText(call) && (hasOnlyCaptions(call) ? 'Live captions' : 'Transcript'),
    call.meeting && callSummary(call) && 'Summary',
    'View details',
  ]);
}

function hasOnlyCaptions(call: LiveCallRecord): boolean {
  const { postCallStatus } = call;
  if (!postCallStatus) return call.transcriptionStatus === 'failed';
  return (postCallStatus === 'processing' || postCallStatus === 'failed') && !savedRevision(call);
}

export function meetingDetailsLabel(call: LiveCallRecord): string {
  const summary = callSummary(call);
  if (!hasTranscriptText(call)) return summary ? 'Read summary' : 'View meeting notes';
  return summary ? 'Read transcript & summary' : 'Read named transcript';
}

/** A call that never took place and left nothing to review. */
export function briefCallRecord(call: PresentedCall): boolean {
  const material = [
    call.durationSeconds > 0,
    call.assistant,
    call.intake,
    call.error,
    callSummary(call),
    call.objective?.trim(),
    call.recording,
    call.transcript.trim(),
    call.transcriptSegments?.length,
  ];
  return callHasEnded(call.status) && call.status !== 'completed' && !material.some(Boolean);
}
