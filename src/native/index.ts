export { isVizezNativeError, vizezNative, VizezNativeError } from './vizezNative';
export { retainedSystemCallId, type VoiceState } from './voiceState';
