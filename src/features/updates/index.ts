export { createLocalQaVizezSignInTrace } from './developer/signInTrace';
export { useDeveloperVersionTap } from './developer/useDeveloperVersionTap';
export { AppBuildInfo } from './manual/AppBuildInfo';
export { appVersionLabel } from './manual/appVersion';
export { FINISH_CALL_FIRST, useManualUpdate } from './manual/useManualUpdate';
export { AndroidUpdateContext, checksUpdates, directDownload } from './updateContext';
export { useUnrecoverableWebState } from './web-reload/useUnrecoverableWebState';
