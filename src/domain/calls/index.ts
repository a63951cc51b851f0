export * from './assistant';
export * from './caller';
export { CallFollowUp, CallFollowUpError, saveCallFollowUp } from './callFollowUp';
export {
  callHardLimitAt,
  callHardLimitSeconds,
  callLimitAt,
  carrierMaxCallSeconds,
  defaultCallHardLimitSeconds,
} from './callLimits';
export { LiveCallRecord, type CallRecording } from './callRecord';
export { callStatuses, isTerminalCallStatus, terminalCallStatuses } from './callStatuses';
export {
  activeRecordingExceptions,
  AudioRetention,
  CallRecordingSettings,
  defaultCallRecordingSettings,
  newAccountCallRecordingSettings,
  normalizeCallRecordingSettings,
  RecordingDisclosure,
  resolveCallAudio,
  setRecordingException,
  storedCallRecordingSettings,
} from './callRecordingSettings';
export {
  CallRoutingSettings,
  defaultCallRoutingSettings,
  screensOnlyStrangers,
} from './callRoutingSettings';
export {
  callStatusWording,
  notNowOutcome,
  requestFootnoteWording,
  type CallStatusFacts,
  type CallStatusLine,
} from './callStatusWording';
export {
  callDestination,
  EmergencyCallUnsupported,
  formatDialInput,
  InvalidDestination,
  isEmergencyNumber,
  isSystemDialerNumber,
  normalizeDestination,
  premiumRateDestination,
  type Destination,
} from './destinationRules';
export {
  AssistantUnavailable,
  DeviceRoutingState,
  IncomingCallRoute,
  IncomingRoutingContext,
  InvalidRoutingContext,
  ReasonAssessment,
  routeIncomingCall,
  routeWithOrWithoutAssistant,
} from './incomingCallRoute';
export * from './intake';
export * from './joining';
export {
  AssistantZandleOutcome,
  CallParticipation,
  TranscriptSegmentSchema,
  TranscriptSpeaker,
  TranscriptSpeakerLabels,
} from './callRecordParts';
export { callMessageOutcomes, CallMessageOutcomeSchema } from './callMessageOutcome';
export {
  callingCodeFor,
  formatNationalVizezNumber,
  formatVizezNumber,
  formatVizezNumberAsTyped,
  supportedCallingCountries,
  vizezNumberCountry,
  vizezNumberForms,
  type CallingCountry,
} from './numberFormatting';
export {
  CallNumberRedirect,
  NumberRedirectHop,
  NumberRedirectReason,
  recordNumberRedirect,
  type NumberRedirectEvidence,
} from './numberRedirect';
export * from './outgoing';
export {
  acceptCallerNameChoice,
  acceptOwnerAvailability,
  BriefItem,
  callerNameReviewed,
  defaultOwnerAvailability,
  defaultPublicLine,
  effectiveAvailabilityState,
  normalizeOwnerAvailability,
  OwnerAvailability,
  OwnerAvailabilityRejected,
  OwnerAvailabilityState,
  storedOwnerAvailability,
} from './ownerAvailability';
export * from './owner-cell';
export {
  accountSummaryName,
  AssistantOutcomeSummary,
  OwnerSummary,
  placeholderAccountName,
  renderOwnerSummary,
} from './ownerSummary';
export * from './recording';
export * from './ringing';
export {
  parseRingOutcome,
  ringOutcomeRecordSchema,
  type RingFilterCause,
  type RingOutcomeKind,
} from './ringOutcome';
export * from './rooms';
export * from './settlement';
export * from './transcript';
export { screenTriageReason } from './triageReason';
export { uniqueShortKey } from './uniqueShortKey';
