export * from './assistantActivity';
export * from './assistantRole';
export * from './callLabels';
export * from './callStatus';
export * from './callTiming';
export * from './droppedCalls';
export * from './incomingRule';
export * from './presentedCall';
