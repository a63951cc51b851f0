export * from './finalizedRecordingMix';
export * from './readSpeechActivity';
export * from './recordingApi';
export * from './recordingErrors';
export * from './recordingManifest';
