export {
  finalizedRecordingMixGeneration,
  FinalizedRecordingMixRequest,
  FinalizedRecordingMixSource,
  finalizedRecordingSourceKey,
  validateFinalizedRecordingMix,
} from './finalizedRecordingMix';
export {
  bestEffortRecordingSpeechActivity,
  readRecordingSpeechActivity,
  readRecordingSpeechActivityResponse,
  recordingSpeechActivityUnavailable,
} from './readSpeechActivity';
export {
  RecordingApi,
  RecordingApiGroup,
  RecordingEnqueueRequest,
  recordingEnqueueRequestJsonCodec,
  RecordingEnqueueResponse,
  RecordingInternalAuthorization,
  RecordingOperatorAuthorization,
  RecordingProcessRequest,
  recordingProcessRequestJsonCodec,
  RecordingProcessResponse,
  recordingProcessResponseJsonCodec,
} from './recordingApi';
export {
  RecordingInvalidInput,
  RecordingProcessingError,
  RecordingTranscodeError,
  RecordingUnauthorized,
  RecordingUnavailable,
} from './recordingErrors';
export {
  RecordingDigest,
  RecordingKeyPart,
  RecordingManifest,
  RecordingManifestChunk,
  RecordingManifestFrame,
  recordingMaximumChunkBytes,
  recordingMaximumChunks,
  recordingMaximumFrames,
  recordingMaximumManifestBytes,
  recordingMaximumOggBytes,
  recordingMaximumPcmBytes,
  recordingObjectKeys,
  RecordingOwner,
} from './recordingManifest';
