export * from './callSpeakerNames';
export * from './callTranscriptChoice';
export * from './publicCallRecord';
export * from './recordedTranscript';
export * from './textBeforeSegments';
export * from './transcripts';
