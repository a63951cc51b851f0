export { observeApiRequest, trackControlRequestStage } from './apiRequests';
export { callCommandError, isRefusedCallCommand } from './callCommand';
export { safeConversationTelemetry, safeMediaDiagnostic } from './conversationTelemetry';
export {
  measureQaNativeDirectoryWork,
  qaContactSaveTrace,
  qaContactSaveTraceEnabled,
  recordQaNativeDirectoryActivation,
  traceQaConversationNavigation,
  traceQaWorkspaceHydration,
} from './qaTraces';
export {
  beginOperation,
  identifyTelemetry,
  installConsoleDiagnostics,
  observeOperation,
  startTelemetry,
  telemetryContext,
  telemetryHeaders,
  track,
  trackException,
} from './telemetry';
export type { TelemetryContext, TelemetryProperties } from './telemetryQueue';
