import type { CallRecording, LiveCallRecord } from '@/domain/calls/callRecord';
import { callEndedAt, carrierRecordingRetentionMs } from '@/domain/calls/recording/audioDeletion';
import { callRecordingPlaybackOffsetMs } from '@/domain/calls/recording/callRecordingPlayback';

/** The recording of an ended call, ready to play. With an offset the file begins with the ringing. */
export function readyRecording(
  call: LiveCallRecord,
  offsetMs = callRecordingPlaybackOffsetMs(call),
): CallRecording {
  return {
    status: 'ready',
    playbackUrl: `/v1/calls/${encodeURIComponent(call.id)}/recording/mixed`,
    playbackDurationSeconds: (offsetMs ?? 0) / 1000 + call.durationSeconds,
    ...(offsetMs !== undefined && { playbackStartOffsetMs: offsetMs }),
    expiresAt: callEndedAt(call) + carrierRecordingRetentionMs,
  };
}
