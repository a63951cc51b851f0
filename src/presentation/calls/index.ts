export {
  assistantActivity,
  assistantOutcomeDetail,
  assistantOwnerTransferFailed,
  hasCallError,
  ownerTransferFailureDetail,
  type AssistantActivity,
} from './assistantActivity';
export {
  assistantHandled,
  assistantIsActive,
  assistantOnCall,
  canJoinAssistant,
  tookMessage,
  whyOwnerMissed,
} from './assistantRole';
export { callNumberRedirectLabel, vizezCallbackLabel } from './callLabels';
export {
  attentionCallStatuses,
  callConnected,
  callHasEnded,
  callIsLive,
  connectedCallStatuses,
  missedCall,
  missedCallStatuses,
  ownerJoinPending,
  ownerInOrJoining,
  ownerParticipations,
} from './callStatus';
export { callClockTiming, transcriptTurnTiming, type TurnTiming } from './callTiming';
export {
  callDrop,
  droppedCallSeconds,
  droppedCallTitle,
  isHeardElsewhere,
  withDroppedCalls,
  type DropMap,
  type DropMark,
  type MarkedCall,
} from './droppedCalls';
export {
  doNotDisturbState,
  optionForRule,
  ruleOptionLabels,
  savedIncomingRuleLabel,
} from './incomingRule';
export { transcriptExpired } from './transcriptExpiry';
export { useTranscriptClock } from './useTranscriptClock';
export { withUnverifiedCalls } from './unverifiedCalls';
export { presentVizezCalls, type PresentedCall } from './presentedCall';
