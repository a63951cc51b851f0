/** Calls on this device: its leg, its registration, and every action on a call. */

// The personal phone.
export { callActions, type CallActions } from './callActions';
export type { CallActionContext } from './context';
export { useDevicePresence } from './presence/devicePresence';
export { sessionActions, type SessionActions } from './sessionActions';
export { useVoiceCall, type VoiceCallState } from './tracking/useVoiceCall';
export type { VoiceCallTracker } from './tracking/voiceCallTracker';

// The device's leg.
export { disposeVoice, voiceAccountId } from './device/deviceVoice';
export { reconcileIncomingVoice } from './device/endedInvitations';
export {
  answerVoice,
  endVoice,
  requestCallNotificationPermission,
  retrySystemCallEnd,
  toggleVoiceMute,
} from './device/voiceLeg';
export { CALL_IN_THE_WAY } from './device/voiceSession';
export { getVoiceState, readVoiceStateSnapshot, subscribeVoiceState } from './device/voiceStore';
export {
  callNotificationPrompt,
  callNotificationsOff,
  type CallNotificationPrompt,
} from './presence/callNotificationPrompt';

// The active call.
export { withAnswer, withAnsweredCall } from './answeredCall';
export { activeVoiceCallKey, isProvisionalVoiceCall, type ActiveCall } from '@/native';
export {
  activeCallIdentity,
  activeCallName,
  activeCallOwner,
  callActionWorkspace,
  type ActiveCallOwner,
} from './tracking/activeCallOwner';
export { activeCallFor, applyVoiceSnapshot } from './tracking/activeVoiceCall';
export { hasCallId, matchAuthoritativeVoiceCall } from './tracking/callOfLeg';

// The steps of placing, joining and ending, which a shared account takes over its own paths.
export { deliverAssistantReply } from './assistantReply';
export { inviteAssistant, switchRecording, type CallRoad } from './inCallCommands';
export { postForCall, thenSent, type AccountPath } from './callRequests';
export {
  isCallEndMissing,
  isCallEndRefused,
  reportEndFailures,
  unconfirmedCallEnd,
  UNCONFIRMED_CALL_END_MESSAGE,
} from './ending/endFailures';
export { hangUpAndEnd, type ServerStep } from './ending/hangUpAndEnd';
export {
  answerJoinRequest,
  type CallJoinAction,
  type JoinAnswer,
} from './joining/answerJoinRequest';
export {
  joinOwnerRoom,
  moveOwnerRoom,
  type ActionGuard,
  type RoomEntry,
} from './joining/ownerRoom';
export { requestStepIn } from './joining/stepIn';
export {
  canonicalDestination,
  DEFAULT_CALL_CAPTURE,
  needsNoPhone,
  placedCall,
  type CallOrder,
  type PlacedCall,
} from './placing/callOrder';
export { directCall } from './placing/directCall';
export { createRemoteCall, remoteCallCommand, settleSentCalls } from './placing/remoteCall';
export { dialDirect, type DialedCallView, type DirectDial } from './placing/dialDirect';
export { assertFreeToCall } from './placing/placeCall';
export {
  createOutgoingCallSetup,
  type OutgoingCallSetup,
  type SetupAttempt,
} from './placing/outgoingCallSetup';

// The card outside the app.
export {
  callSurfacePayload,
  finishedCallSurface,
  heldReplyCallSurface,
  type CallSurfaceInput,
} from './surface/callSurfacePayload';
export { assistantTakesReplies, surfaceReplies, surfaceStage } from './surface/surfaceCall';
export { callOutcomeSettled } from './surface/surfaceTexts';
