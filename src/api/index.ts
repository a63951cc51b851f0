/** The app's one road to the service, and the session it travels with. */
export { apiBaseUrl } from './apiBaseUrl';
export { answerLost, askedAgainWhenLost } from './lostAnswer';
export { authenticatedRequestHeaders } from './authenticatedHeaders';
export { authClient } from './auth/authClient';
export { normalizeLoginVizezNumber } from './auth/signInRules';
export {
  channelUpdateGeneration,
  channelUpdateState,
  observeChannelResponse,
  retryChannelReads,
} from './channelUpdateState';
export {
  getDeviceId,
  nativeDeviceProof,
  usesNativeInstallation,
  voiceDeviceLabel,
} from './deviceIdentity';
export { heldSession, sessionGuard } from './heldSession';
export { useDeviceId } from './useDeviceId';
export { useAuthenticatedAccount, type AuthenticatedAccount } from './auth/authenticatedAccount';
export type { PersonalDisplayPermit } from './auth/personalDisplayLifetime';
export { request, requestSchema } from './request';
export {
  connectionLost,
  failureStatus,
  retryAfterMs,
  type ResponseFailure,
} from './responseFailure';
export { sessionUnauthorized } from './sessionUnauthorized';
export { callerAbort, REQUEST_DEADLINE_MS, RequestTimeout } from './requestDeadline';
export { sessionOpened } from './sessionOpened';
