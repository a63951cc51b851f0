export { disposeVoice, retrySystemCallEnd, subscribeVoiceState } from './voiceStore';
