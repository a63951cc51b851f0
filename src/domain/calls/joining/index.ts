/** People joining a call that the assistant carries. */
export * from './assistantEscalation';
export * from './callAssistance';
export * from './callCandidate';
export * from './humanStepIn';
