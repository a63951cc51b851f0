export { observeApiRequest, trackControlRequestStage } from './apiRequests';
export { callCommandError } from './callCommand';
export { safeConversationTelemetry } from './conversationTelemetry';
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
export {
  measureQaNativeDirectoryWork,
  recordQaNativeDirectoryActivation,
  traceQaOnboardingEntry,
} from './qaTraces';
