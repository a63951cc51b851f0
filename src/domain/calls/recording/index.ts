export * from './audioDeletion';
export * from './callRecording';
export * from './callRecordingPlayback';
export * from './carrierRecordingChannels';
export * from './processing';
export * from './recordingSpeechActivity';
