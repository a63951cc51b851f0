export {
  recordingAvailable,
  recordingDurationSeconds,
  recordingFailed,
  recordingFailedMessage,
  recordingPlayerModel,
  savedRecordingSource,
  type RecordingNotice,
} from './playback';
export {
  missingAudioLabel,
  postCallFailure,
  postCallState,
  shouldReportReview,
  transcriptFailedMessage,
  transcriptFailedOverCaptions,
} from './postCall';
export {
  contactRecordingNote,
  editRecordingList,
  exceptionListTitle,
  needsRecordingSetup,
  recordingNotice,
  recordingScope,
  recordingSettingsLocation,
} from './recordingSettings';
export { audioAvailableUntil, audioRetentionChoices, audioRetentionSummary } from './retention';
