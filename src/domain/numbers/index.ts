export {
  acceptNumberDiscoveryDraft,
  clearAcquiredNumberChoices,
  emptyNumberDiscoveryDraft,
  NumberDiscoveryDraft,
  numberDiscoveryLabel,
  NumberShortlistEntry,
  shortlistFull,
  shortlistLimit,
  validNumberDiscoveryDraft,
} from './acquisition/numberDiscoveryDraft';
export {
  NumberDiscoveryResult,
  NumberDiscoverySearchResponse,
} from './acquisition/numberDiscoveryResult';
export {
  isUnconfirmedNumberOrder,
  NumberOrder,
  numberOrderIsOver,
  NumberPurchaseUnconfirmed,
  positivelyObservedNumberPurchases,
  requireReconciledNumberPurchase,
} from './acquisition/numberOrder';
export { purchaseNumber, type NumberPurchaseContext } from './acquisition/numberPurchase';
export {
  NumberSearchMode,
  NumberSearchRequest,
  parseNumberSearch,
  wordToKeypadDigits,
  type ParsedNumberSearch,
} from './acquisition/numberSearch';
export { normalizeNumberState, usNumberStates } from './acquisition/numberStates';
export { vizezAuthenticationContract } from './cell/authenticationContract';
export { cellSetupProgress, type CellSetupProgress } from './cell/cellSetupProgress';
export {
  cellularDestinationForLine,
  CellularForwardingSettings,
  CellularForwardingStatus,
  cellularLineLimit,
  CellularVerificationStatus,
  defaultCellularForwarding,
  storedCellularForwarding,
  VerifiedCellularDestination,
  knownCell,
} from './cell/cellularForwarding';
export { selectCellularForwarding } from './cell/cellularForwardingChoice';
export {
  CellularCodeDeliveryFailed,
  CellularForwardingRejected,
  cellularRefusal,
} from './cell/cellularForwardingRejected';
export { cellularNumberInput } from './cell/cellularNumberInput';
export {
  makeCellularVerification,
  type CellularVerification,
  type CellularVerificationStore,
} from './cell/cellularVerification';
export {
  cellularVerificationView,
  type CellularVerificationRequest,
} from './cell/cellularVerificationRequest';
export { adoptSignInCell, type CellularProofStore } from './cell/signInCell';
export type { CarrierForwardingRow, ForwardingCondition } from './forwarding/carrierForwardingRow';
export {
  forwardingCarrier,
  forwardingRingTimes,
  forwardsInAppOnly,
  likelyCarriers,
  redirectUsesStandard,
  standardGsm,
  verizonFamily,
} from './forwarding/forwardingCarrier';
export {
  carrierForwarding,
  carrierForwardingCode,
  validateCarrierForwardingTarget,
  type ForwardingCodeRequest,
} from './forwarding/forwardingCode';
export {
  forwardingCodePlan,
  planConditions,
  setCode,
  type ForwardingCodeCard,
  type ForwardingPlan,
  type ForwardingSetCode,
} from './forwarding/forwardingCodePlan';
export {
  noForwardingCode,
  ForwardingCodeUnavailable,
} from './forwarding/forwardingCodeUnavailable';
export {
  ForwardingRestore,
  ForwardingRestoreConfirmation,
  lineVoicemailMessage,
  reviewForwardingRestore,
  voicemailIsLine,
} from './forwarding/forwardingRestore';
export { forwardingStatusDraft } from './forwarding/forwardingStatusDraft';
export {
  everyCallOffCodes,
  forwardingTurnOff,
  forwardingVoicemail,
  gsmTurnOff,
  restoreCode,
  type ForwardingTurnOffPlan,
} from './forwarding/forwardingTurnOff';
export {
  correctNumberCarrier,
  NumberCarrier,
  numberCarrierView,
  NumberCarrierView,
} from './forwarding/numberCarrier';
export {
  otherVizezHotlineEligible,
  ownerHotlineCandidate,
  ownerHotlinePinGuarded,
  type OwnerHotlineCandidate,
  type OwnerHotlinePinBinding,
} from './hotline/ownerHotlineCall';
export {
  ownerHotlineLockoutMs,
  ownerHotlinePinAttemptLimit,
  recordOtherVizezPinFailure,
  recordOwnerHotlinePinFailure,
  type OtherVizezPinFailures,
  type OwnerHotlinePinFailures,
} from './hotline/ownerHotlinePinFailures';
export {
  OwnerHotlineAccessRejected,
  ownerHotlineChallengeMs,
  ownerHotlineChallengeYields,
  ownerHotlineDailySeconds,
  ownerHotlineDialAllowance,
  requireOwnerHotlineAuthority,
  type OwnerHotlineSession,
} from './hotline/ownerHotlineSession';
export {
  defaultOwnerHotlineSettings,
  OwnerHotlinePin,
  OwnerHotlineRejected,
  OwnerHotlineSettings,
  ownerHotlineSettingsChange,
  OwnerHotlineSettingsStatus,
  type OwnerHotlineSettingsChange,
} from './hotline/ownerHotlineSettings';
export { forwardingWay, type ForwardingWay } from './forwarding/forwardingWay';
export { labelOwnedLine, normalizeLineLabel } from './lines/lineLabel';
export { isOwnLine } from './lines/ownedLine';
export {
  releaseNumber,
  type NumberReleaseReceipt,
  type NumberReleaseStore,
} from './lines/numberRelease';
export {
  classifyRedirectTestInvite,
  redirectTestAnswerer,
  redirectTestProof,
  type RedirectTestInvite,
} from './lines/redirectTestCall';
export {
  redirectOffCheck,
  settleRedirectOffCheck,
  settleRedirectTestSource,
} from './lines/redirectTestOutcome';
export {
  currentForwarding,
  testedSince,
  type CurrentForwarding,
  type CurrentLine,
} from './lines/currentForwarding';
export { planRedirectTest, type RedirectTestPlan } from './lines/redirectTestPlan';
export {
  RedirectTestCondition,
  redirectTestDurationMs,
  RedirectTestPurpose,
  RedirectTestReason,
  RedirectTestView,
  unreachableTestDelayMs,
} from './lines/redirectTestView';
export {
  defaultForwardingRingSeconds,
  ForwardingRingSeconds,
  forwardingRingSecondsFor,
  ForwardingScope,
  forwardingTurnedOffAt,
  lastSuccessAt,
  RedirectedNumber,
  redirectedNumberStatus,
  redirectedNumberView,
} from './lines/redirectedNumber';
export {
  addRedirectedNumber,
  isRedirectedNumber,
  learnRedirectedNumbers,
  removeRedirectedNumber,
  withForwardTypes,
} from './lines/redirectedNumbers';
export {
  provisionSipLine,
  SipLineNotDispatched,
  SipLineUnconfirmed,
  type SipLineState,
  type SipLineStep,
  type SipLineStore,
} from './lines/sipLine';
export { canMoveNumber, movingUnavailable } from './ports/movableNumbers';
export { activatePortedLine, PortActivationUnconfirmed } from './ports/portActivation';
export {
  PortAttachmentNotDispatched,
  PortAttachmentUnconfirmed,
  portSmsReady,
  reconcilePortAttachments,
  type PortAttachment,
  type PortAttachmentState,
  type PortAttachmentStore,
} from './ports/portAttachments';
export {
  PortMutationRejected,
  runPortCommand,
  type PortAction,
  type PortCommand,
  type PortCommandRecord,
  type PortCommandStore,
} from './ports/portCommand';
export {
  portNumberState,
  PortOrder,
  portStageTime,
  PortStatus,
  PortUpdate,
  unresolvedPort,
} from './ports/portOrder';
export {
  observePortProgress,
  portProgress,
  type PortProgress,
  type PortTimelineEntry,
} from './ports/portProgress';
export { portSupportUrl } from './ports/portSupport';
export {
  acknowledgePortUpdates,
  currentPortUpdate,
  observePortUpdates,
  PortUpdateSelectionInvalid,
  portUpdateText,
  unreadPortUpdates,
} from './ports/portUpdates';
