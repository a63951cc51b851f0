export * from './playback';
export * from './postCall';
export * from './recordingSettings';
export * from './retention';
