export * from './advanceCellularOwnerAttempt';
export * from './cellularOwnerAttempt';
