export {
  audioOutputAccessibleName,
  audioOutputLabel,
  audioRoutePresentation,
  type AudioGroup,
  type AudioRoutePresentation,
} from './audioRoute';
export { callLine, type CallLine } from './callLine';
export { callRecording, type LiveRecording } from './callRecording';
export { callRequest, openRequest, type CallRequest, type RequestAction } from './callRequest';
export { callStage, callStatusLine, type CallStage } from './callStage';
export {
  displayedCallStatus,
  expandsCallOnForeground,
  initialMediaStatus,
  legIsUp,
  shouldEndLogicalCall,
} from './deviceCall';
export { createDropWatch } from './dropWatch';
