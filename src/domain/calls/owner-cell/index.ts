export {
  advanceCellularOwnerAttempt,
  type CellularOwnerAttemptEvent,
  type CellularOwnerCommand,
} from './advanceCellularOwnerAttempt';
export {
  cellularOwnerAttemptAttribute,
  cellularOwnerAttemptHeader,
  CellularOwnerBridgeRejected,
  cellularOwnerRingSeconds,
  isReturnedCellularOwnerLeg,
  prepareCellularOwnerAttempt,
  type CellularOwnerAttempt,
} from './cellularOwnerAttempt';
