export { assistantCallerContext, type AssistantCallerContext } from './assistantCallerContext';
export {
  automatedCallerFinished,
  automatedCallerNavigation,
  AutomationNavigationExhausted,
  detectCallerAutomation,
  type CallerAutomation,
} from './callerAutomation';
export { callerSaysGoodbye, callerWithdrawsGoodbye } from './callerGoodbye';
export {
  callerHandledWhenAway,
  callerHistory,
  callerTrustNote,
  ringsTodayWording,
  type CallerHistory,
  type CallerTrustNote,
} from './callerNotes';
export { callerRequestedFactualReadback } from './callerReadback';
export { confirmCallerRecipient, InvalidRecipientName } from './callerRecipient';
export {
  decideCallerTrust,
  parseStirShakenAttestation,
  type CallerTrustDecision,
  type CallerTrustInput,
  type StirShakenAttestation,
} from './callerTrust';
export {
  allowedBriefItem,
  buildDisclosureEnvelope,
  envelopeAllowsContactHints,
  type DisclosureEnvelope,
} from './disclosureEnvelope';
export { suspectedDisclosures } from './suspectedDisclosures';
