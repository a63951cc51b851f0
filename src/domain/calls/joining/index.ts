/** People joining a call that the assistant carries. */
export { AssistantEscalationRejected, decideAssistantEscalation } from './assistantEscalation';
export {
  CallAssistance,
  CallAssistanceRejected,
  CallJoinRequest,
  CallJoinRequestStatus,
  endCallAssistance,
  hasPendingCallJoin,
  isOpenCallJoin,
  offerCallJoin,
  setCallJoinIntent,
  transitionCallJoin,
} from './callAssistance';
export { selectCallCandidate, type CallCandidate } from './callCandidate';
export {
  beginHumanStepIn,
  endHumanStepIn,
  expireHumanStepIn,
  humanStepInDeadline,
  ownerTakeoverAvailable,
  StepInInvitationStatus,
  StepInRejected,
  updateStepInInvitation,
  type HumanStepIn,
  type StepInInvitation,
} from './humanStepIn';
