export * from './callOutcome';
export * from './callSettlement';
export * from './carrierHangup';
export * from './messageSettlement';
export * from './openRequest';
export * from './ownerInvitation';
