export * from './callerCards';
export * from './callerFacts';
export * from './callerNames';
export * from './callIdentity';
export * from './intake';
