export * from './callerEnding';
export * from './callerFollowUpRequest';
export * from './callerIntake';
export * from './callerIntakeCompletion';
export * from './callerIntakeFields';
export * from './callerMessageWords';
