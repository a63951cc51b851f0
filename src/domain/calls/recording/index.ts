export {
  audioDeletionDue,
  AudioDeletionReason,
  audioReviewGraceMs,
  callEndedAt,
  carrierRecordingRetentionMs,
  deletedRecording,
  markTranscriptReviewed,
  requestAudioDeletion,
  type AudioDeletionDue,
  type CallChange,
} from './audioDeletion';
export {
  callRecordingEnabled,
  RecordingPolicyError,
  setCallRecording,
  type RecordedCall,
} from './callRecording';
export {
  callRecordingPlaybackOffsetMs,
  retainedRecordingPlaybackReady,
} from './callRecordingPlayback';
export { carrierRecordingChannelMapping } from './carrierRecordingChannels';
export * from './processing';
export {
  CallSpeaker,
  RecordingSpeechActivity,
  RecordingSpeechSpan,
  recordingSpeechSpanLimit,
  recordingWordSpans,
} from './recordingSpeechActivity';
