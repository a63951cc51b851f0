export * from './callerEnding';
export * from './callerFollowUpRequest';
export * from './callerIntakeCompletion';
export * from './callerIntakeFields';
export * from './callerMessageWords';
