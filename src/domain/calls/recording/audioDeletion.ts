import { z } from 'zod';

import { dayMs } from '../../base/days';
import type { CallRecording, LiveCallRecord } from '../callRecord';
import { isTerminalCallStatus } from '../callStatuses';
import { RecordingPolicyError } from './callRecording';

export const AudioDeletionReason = z.enum(['after-review', 'after-summary', 'expired', 'manual']);
export type AudioDeletionReason = z.infer<typeof AudioDeletionReason>;

/** How long the audio stays after the owner's first review. */
export const audioReviewGraceMs = dayMs;
/** How long the audio stays after the call when the recording has no expiry of its own. */
export const carrierRecordingRetentionMs = 7 * dayMs;

export type AudioDeletionDue = { at: number; reason: Exclude<AudioDeletionReason, 'manual'> };

export function callEndedAt(
  call: Pick<LiveCallRecord, 'answeredAt' | 'createdAt' | 'durationSeconds'>,
): number {
  return (call.answeredAt ?? call.createdAt) + call.durationSeconds * 1000;
}

/** When and why an ended call's audio has to go: its retention may bring the normal expiry forward. */
export function audioDeletionDue(call: LiveCallRecord): AudioDeletionDue | undefined {
  if (!isTerminalCallStatus(call.status) || call.recording?.deletion) return undefined;
  const expiresAt = call.recording?.expiresAt ?? callEndedAt(call) + carrierRecordingRetentionMs;
  const early = earlyDeletion(call);
  return early && early.at < expiresAt ? early : { at: expiresAt, reason: 'expired' };
}

function earlyDeletion(call: LiveCallRecord): AudioDeletionDue | undefined {
  if (call.postCallStatus !== 'complete') return undefined;
  if (call.audioRetention === 'after-summary') {
    return { at: callEndedAt(call), reason: 'after-summary' };
  }
  if (call.audioRetention === 'after-review' && call.transcriptReviewedAt !== undefined) {
    return { at: call.transcriptReviewedAt + audioReviewGraceMs, reason: 'after-review' };
  }
  return undefined;
}

/** What remains of a recording once its audio is gone. */
export function deletedRecording(
  recording: CallRecording | undefined,
  deletion: NonNullable<CallRecording['deletion']>,
): CallRecording {
  return {
    status: 'expired',
    channels: [],
    ...(recording?.expiresAt !== undefined && { expiresAt: recording.expiresAt }),
    deletion,
  };
}

/** A change to a call, or the call as it was when there was nothing to do. */
export type CallChange = { call: LiveCallRecord; changed: boolean };

/** Notes the owner's first review of a finished call, from which "after-review" counts. */
export function markTranscriptReviewed(
  call: LiveCallRecord,
  reviewedAt: number,
  preparing = false,
): CallChange {
  if (!isTerminalCallStatus(call.status)) {
    throw new RecordingPolicyError({ status: 409, message: 'Review this call after it ends.' });
  }
  if (call.postCallStatus !== 'complete' || preparing) {
    throw new RecordingPolicyError({
      status: 409,
      message: 'The transcript and summary are still being prepared.',
    });
  }
  if (call.transcriptReviewedAt !== undefined) return { call, changed: false };
  return { call: { ...call, transcriptReviewedAt: reviewedAt }, changed: true };
}

/** Whether the owner may delete the audio now; `changed` false means that it is gone already. */
export function requestAudioDeletion(call: LiveCallRecord, processing: boolean): CallChange {
  if (call.recording?.deletion) return { call, changed: false };
  if (!isTerminalCallStatus(call.status)) {
    throw new RecordingPolicyError({
      status: 409,
      message: 'Delete call audio after the call ends.',
    });
  }
  if (!call.recording) {
    throw new RecordingPolicyError({ status: 404, message: 'This call has no saved audio.' });
  }
  if (processing) {
    throw new RecordingPolicyError({
      status: 409,
      message: "This call's audio is still being processed. Try again when it's ready.",
    });
  }
  return { call, changed: true };
}
