/** The phone's native modules behind checked records. Calls are made through `@/voice`. */
export {
  activeVoiceCallKey,
  isProvisionalVoiceCall,
  provisionalIdPrefix,
  type ActiveCall,
  type VoiceAudio,
} from './activeCall';
export { androidModule, vizezNativeBinding, type VizezNativeBinding } from './binding/binding';
export { createNativeCallControls, type NativeCallControls } from './callControls';
export * from './contract/callSurface';
export * from './contract/errors';
export * from './contract/nativeModule';
export type * from './contract/records';
export * from './contract/roomAdmission';
export {
  observeContractViolations,
  reportContractViolation,
  type ContractViolation,
} from './contract/violations';
export * from './contract/voiceState';
export { conversationVoiceState } from './conversations/conversationVoiceState';
export {
  androidConversations,
  type Conversation,
  type ConversationsModule,
} from './conversations/library';
export { connectAndroidVoice, muteAndroidVoice } from './conversations/systemCall';
export { vizezNative } from './vizezNative';
export { createNativeVoiceStateReader } from './voiceStateReader';
export * from './voiceStateRules';
