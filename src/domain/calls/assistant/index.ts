export * from './assistantBudgets';
export * from './assistantCallModes';
export * from './assistantJoin';
export * from './assistantTimings';
export * from './assistantVoiceSelection';
export * from './assistantZandle';
export * from './callBackOutcome';
export * from './qaVoiceEngine';
