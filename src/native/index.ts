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
export {
  parseCallSurfaceActionEvent,
  type AssistantProgressStage,
  type CallSurfaceAction,
  type CallSurfaceActionId,
  type CallSurfacePayload,
  type CallSurfaceTurn,
  type CallerCard,
} from './contract/callSurface';
export { isVizezNativeError, VizezNativeError, vizezNativeErrorCode } from './contract/errors';
export {
  nativeContractVersion,
  nativeMethods,
  type AndroidModule,
  type CommonModule,
  type NativeSubscription,
} from './contract/nativeModule';
export type * from './contract/records';
export { RoomAdmission, type EndedInvitations } from './contract/roomAdmission';
export {
  observeContractViolations,
  reportContractViolation,
  type ContractViolation,
} from './contract/violations';
export {
  idleVoiceState,
  parseNativeVoiceState,
  type AudioEndpoint,
  type VoiceState,
  type VoiceStatus,
} from './contract/voiceState';
export { conversationVoiceState, wasHungUp } from './conversations/conversationVoiceState';
export {
  androidConversations,
  type Conversation,
  type ConversationsModule,
} from './conversations/library';
export { connectAndroidVoice, muteAndroidVoice } from './conversations/systemCall';
export { vizezNative } from './vizezNative';
export { createNativeVoiceStateReader } from './voiceStateReader';
export {
  isOutOfCall,
  keptSystemCallId,
  legHasEnded,
  legIsOver,
  phoneIsFree,
  systemCallCleanupFor,
  type SystemCallCleanup,
} from './voiceStateRules';
