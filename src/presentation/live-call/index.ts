export * from './audioRoute';
export * from './callLine';
export * from './callRecording';
export * from './callRequest';
export * from './callStage';
export {
  displayedCallStatus,
  expandsCallOnForeground,
  initialMediaStatus,
  legIsUp,
  shouldEndLogicalCall,
} from './deviceCall';
export * from './dropWatch';
