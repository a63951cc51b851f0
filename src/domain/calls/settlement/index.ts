export {
  callOutcomeDueAt,
  callOutcomeStep,
  liveCallRecheckMs,
  outcomeRetryDelay,
  type CallOutcomeStep,
} from './callOutcome';
export { settleCall, type CallSettlement } from './callSettlement';
export { carrierHangupOutcome, type HangupOutcome } from './carrierHangup';
export {
  isSettledMessage,
  messageOutcomeDueAt,
  settleUnconfirmedMessage,
} from './messageSettlement';
export { blocksRepeatRequest, openRequestStatuses, unconfirmedWaitMs } from './openRequest';
export { ownerInvitationOpen } from './ownerInvitation';
