export {
  assistantBudgetEndsAt,
  assistantIdleLimitMs,
  AssistantOutcome,
  assistantRecoveryFallback,
  AssistantRole,
  assistantTaskMinutes,
  assistantWrapUpLeadMs,
  defaultAssistantIdleSeconds,
  defaultMessageTakerBudgetSeconds,
  delegateMaxDurationSeconds,
  messageTakerBudgetSeconds,
} from './assistantBudgets';
export {
  assistantCallMode,
  assistantCallModes,
  assistantCallRequest,
  assistantCallTerms,
  availableAssistantCallModes,
  callLengthWording,
  defaultAssistantCallMode,
  objectiveLimit,
  sharedContextLimit,
  type AssistantCallMode,
  type AssistantCallRequest,
  type AssistantCallTerms,
} from './assistantCallModes';
export {
  authorizeAssistantCallPurpose,
  nonPromotionalAssistantInstructions,
  type AssistantCallPurpose,
} from './assistantCallPurpose';
export {
  AssistantJoinContext,
  decideAssistantJoin,
  type AssistantJoinDecision,
} from './assistantJoin';
export {
  acceptAssistantModelPolicy,
  AssistantModelChoice,
  AssistantModelPolicy,
  AssistantModelRoles,
  AssistantVoiceEngine,
  chooseAssistantModels,
  defaultAssistantModelPolicy,
  InvalidAssistantModels,
  storedAssistantModelPolicy,
} from './assistantModels';
export {
  AssistantPersona,
  assistantSpokenName,
  AssistantTone,
  assistantToneInstructions,
  AssistantVoice,
  defaultAssistantPersona,
  InvalidPersonaContext,
  resolveAssistantPersona,
  SpokenLanguage,
  spokenLanguageNames,
  type PersonaContext,
  type ResolvedAssistantPersona,
} from './assistantPersona';
export { AssistantTimings, BackendEventCounts, DelegationSessionReceipt } from './assistantTimings';
export {
  AssistantVoiceSelection,
  defaultAssistantVoiceSelection,
  RealtimeTurnDetection,
} from './assistantVoiceSelection';
export {
  assistantZandleAction,
  AssistantZandleRejected,
  queueAssistantZandle,
  type QueuedAssistantZandle,
} from './assistantZandle';
export {
  applyAssistantZandleChoice,
  assistantZandleOutcomePending,
  ownerDirectedCallSummary,
  reconcileAssistantZandleOutcome,
  recordAssistantZandleAudio,
  supersedeAssistantZandleOutcome,
  type AssistantZandleChoice,
} from './callBackOutcome';
export {
  authorizeQaVoiceEngine,
  consumeQaVoiceEngine,
  QaVoiceEngineRejected,
  QaVoiceEngineRequest,
  type QaDesignation,
  type QaVoiceEngineIntent,
} from './qaVoiceEngine';
export {
  assistantCreditRejection,
  reconcileRejectedAssistantStartup,
  type AssistantStartupEvidence,
  type AssistantUsageHold,
  type RejectedAssistantStartup,
} from './rejectedAssistantStartup';
