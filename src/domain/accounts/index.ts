export {
  authorizeAccountDeletion,
  continueAccountDeletion,
  type AccountDeletionChecks,
  type AccountDeletionJob,
  type AccountDeletionSteps,
} from './accountDeletion';
export {
  apiKeyActive,
  ApiKeyMetadata,
  ApiKeyRequestRejected,
  apiKeysToForget,
  CreatedApiKey,
  maximumActiveApiKeys,
  maximumRetiredApiKeys,
  planApiKey,
  type PlannedApiKey,
} from './api-keys/apiKey';
export {
  apiKeyCreatedTask,
  ApiKeyDenied,
  ApiKeyDestinationRefused,
  apiKeyHoldsAny,
  apiKeyMayReach,
  apiKeyReadsCall,
  apiKeyReadsMessage,
  apiKeyReadsRecording,
  apiKeyReadsTask,
  apiKeyRouteScopes,
  apiKeyStartedCall,
  authorizeApiKey,
  type ApiKeyGrant,
} from './api-keys/apiKeyRights';
export { agentCallsApiKeyScopes, ApiKeyScope } from './api-keys/apiKeyScope';
export {
  apiKeyIdPattern,
  apiKeyPrefix,
  apiKeyTextPrefix,
  parseApiKey,
  presentedApiKey,
} from './api-keys/apiKeyText';
export {
  ApiKeyRequestLimited,
  apiKeyRequestsPerMinute,
  apiKeyRequestWindowIdle,
  apiKeyUsageLimit,
  apiKeyUseDue,
  countApiKeyRequest,
  recordApiKeyUsage,
  type ApiKeyRequestWindow,
  type ApiKeyUsageEvent,
} from './api-keys/apiKeyUsage';
export { apiKeyWorkspace, type ApiKeyWorkspace } from './api-keys/apiKeyWorkspace';
export {
  apiKeyRequestCallId,
  apiKeyRequestMessageId,
  apiKeyRequestTaskId,
  apiKeyWriteRequest,
} from './api-keys/apiKeyWriteIds';
export {
  androidAssetLinks,
  appleAppSiteAssociation,
  appLinkHost,
  appLinkPrefixes,
  iosAppLinkId,
} from './appLinks';
export { betaAccess } from './betaAccess';
export {
  authorizeCallCapability,
  CallCapabilityClaims,
  CallCapabilityErrorResponse,
  CallCapabilityRequest,
  CallCapabilityResponse,
  CallCapabilityScope,
  InvalidCallCapability,
  requiredCallCapabilityScope,
} from './callCapability';
export {
  callCapabilityErrorJsonCodec,
  callCapabilityOpenApi,
  callCapabilityRequestJsonCodec,
  callCapabilityResponseJsonCodec,
} from './callCapabilityOpenApi';
export {
  ChatGPTAccessDenied,
  requireChatGPTScope,
  resolveChatGPTAccess,
  type ChatGPTAccess,
  type ChatGPTAccountLink,
  type ChatGPTIdentity,
  type ChatGPTScope,
} from './chatgpt/chatGPTAccess';
export {
  ChatGPTCall,
  ChatGPTLine,
  ChatGPTMessage,
  ChatGPTNeedsYou,
  ChatGPTWorkspaceData,
  ChatGPTWorkspaceUnavailable,
} from './chatgpt/chatGPTRecords';
export {
  projectChatGPTWorkspace,
  requestForHost,
  scopeChatGPTWorkspace,
} from './chatgpt/chatGPTWorkspace';
export {
  looksSensitive,
  validateChatGPTActionText,
  withheldIfSensitive,
} from './chatgpt/sensitiveText';
export {
  googleAccountDisconnectState,
  GoogleAccountError,
  googleAccountFromGrant,
  googleAccountReconnectState,
  googleConnectAdmission,
} from './google/googleAccount';
export {
  GoogleAccount,
  GoogleAccountsResponse,
  GoogleAccountStatus,
  GoogleAccountView,
  GoogleConnectResponse,
  GoogleResourceView,
  GoogleSyncState,
  StartGoogleConnect,
} from './google/googleAccountRecords';
export { googleAccountView, googleScopeGranted } from './google/googleAccountView';
export {
  Calendar,
  CalendarEvent,
  CalendarEventsResponse,
  CalendarSelection,
  CalendarsResponse,
} from './google/googleCalendar';
export { GoogleAccountId, GoogleCalendarId, GoogleEventId } from './google/googleIds';
export {
  googleAccountScopes,
  GoogleResource,
  googleResourceScopes,
} from './google/googleResources';
export { googleRetryDelay } from './google/googleRetryDelay';
export { AccountLimitError, refuseUsage } from './limits/accountLimitError';
export { accountLimits, type AccountUsageStore } from './limits/accountLimits';
export type { AdmissionRequest, UsageResource } from './limits/admissions';
export {
  assistantAllowanceStatus,
  grantAssistantTime,
  type AssistantAllowance,
} from './limits/assistantAllowance';
export type { AssistantGrant } from './limits/assistantReservations';
export {
  AccountLimitOverride,
  AccountLimitValues,
  AccountUsageState,
  defaultAccountLimits,
  effectiveLimits,
  emptyAccountUsage,
  type AssistantReservation,
  type NumberReservation,
  type UsageAttempt,
} from './limits/usageState';
export { canonicalMeetUrl, MeetUrl } from './meetUrl';
export {
  authorizeMeetingStart,
  MeetingBot,
  MeetingBotError,
  meetingFingerprint,
  MeetingTarget,
  RecallBotId,
  StartMeetingBot,
} from './meetingBot';
export { advanceMeetingBot, meetingFailureMessage } from './meetingBotEvents';
export { MeetingBotStatus, terminalMeetingStatus } from './meetingBotStatus';
export {
  authorizeMeetingCall,
  meetingCall,
  projectMeetingBotCall,
  requireNativeCallControl,
} from './meetingCall';
export { ownerAlertEmail } from './ownerAlertEmail';
export { ownerAlertTarget, type OwnerAlertTarget } from './ownerAlertTarget';
export {
  ownerDatabaseTokenExpiresInSeconds,
  OwnerDataProvisionResponse,
  OwnerSchemaVersion,
} from './ownerDatabase';
export {
  passwordAccountChange,
  PasswordAccountRejected,
  passwordAccountRejections,
  vizezAccountAdoption,
  vizezPlaceholderEmailSuffix,
  type AdoptionCandidate,
  type AdoptionLookup,
} from './password-accounts/passwordAccountChange';
export {
  credentialRequestProblem,
  decodePasswordAccountRequest,
  normalizePasswordAccountEmail,
  passwordAccountActions,
  passwordAccountEmailProblem,
  passwordAccountPolicy,
  PasswordAccountRequest,
  PasswordAccountRequestInvalid,
  passwordAccountRequestProblems,
  passwordRuleProblem,
  vizezAccountUserIdProblem,
} from './password-accounts/passwordAccountRequest';
export { vizezPolicyUrls } from './policyPages';
export {
  authorizeQaDestination,
  authorizeQaLineCall,
  authorizeQaOperation,
  authorizeQaResource,
  qaCallDurationSeconds,
  qaCallMaximumSeconds,
  qaDailyCapacity,
  type QaAccountPolicy,
} from './qa/qaAccount';
export {
  beginQaLease,
  heartbeatQaLease,
  qaGrantLifetimeMs,
  QaLease,
  qaLeaseHeartbeatMs,
  QaLeasePair,
  QaLeaseRefused,
  requireQaLease,
} from './qa/qaLease';
export {
  qaVizezAccountChange,
  QaVizezAccountRejected,
  soleCredential,
  type QaPairAccount,
  type QaVizezAccount,
  type QaVizezAccountPlan,
} from './qa/qaPhoneAccount';
export { routeSecret, RouteSecretMissing } from './routeSecret';
export {
  acceptSenderTerms,
  SenderTermsAcceptance,
  senderTermsAttestation,
  SenderTermsError,
  SenderTermsHistory,
  senderTermsSmsDisclosure,
  senderTermsVersion,
} from './senderTerms';
export {
  liveTaskStatuses,
  OutboundTaskRejected,
  ResponsibleParty,
  terminalTaskStatuses,
  type OutboundTask,
  type OutboundTaskStatus,
  type TaskAttempt,
  type TaskEnd,
  type TaskEndOutcome,
  type TaskPhase,
  type TaskTimings,
} from './tasks/outboundTask';
export { objectErrors, resultErrors, resultSchemaErrors } from './tasks/resultErrors';
export {
  countProperties,
  resultSchemaFields,
  resultSchemaRefusal,
  shapeRefusal,
  structureRefusal,
  supportedType,
  type ResultSchema,
} from './tasks/resultSchema';
export {
  planOutboundTask,
  planResponsibleParty,
  taskDestinationRefusal,
  taskFromRequest,
  type TaskPlanningContext,
} from './tasks/taskPlanning';
export { taskAfterCall, taskWithPhase } from './tasks/taskProgress';
export { OutboundTaskRequest, PermittedDisclosure, requestRefusal } from './tasks/taskRequest';
export { dtmfDigitsPattern, dtmfPlaybackMs, factRefusal, maxTaskFacts } from './tasks/taskTools';
export {
  maxWebhookEndpoints,
  planWebhookEndpoint,
  TaskWebhookEvent,
  WebhookEndpointRejected,
  WebhookEndpointRequest,
  webhookRetryAt,
  webhookUrlRefusal,
} from './tasks/webhooks';
export { changeSharedWorkspace } from './workspaces/changeSharedWorkspace';
export { claimWorkspaceThread } from './workspaces/claimWorkspaceThread';
export { createSharedWorkspace } from './workspaces/createSharedWorkspace';
export { authorizeDirectoryIntent, resolveCommand } from './workspaces/directoryCommand';
export {
  DirectoryInvitation,
  RecipientInvite,
  WorkspaceCommandRequest,
  WorkspaceCreationRequest,
  WorkspaceDirectoryView,
  WorkspaceInventoryLine,
  WorkspaceMutationResponse,
  WorkspaceOverview,
  WorkspaceSummary,
} from './workspaces/directoryRecords';
export {
  maximumReceipts,
  WorkspaceReceipt,
  WorkspaceStorageError,
  WorkspaceStoredDocument,
  type WorkspaceDirectoryStore,
} from './workspaces/directoryStore';
export {
  assignmentInView,
  createAssignmentPolicy,
  needsAttention,
  ThreadClaim,
  type AssignmentFilter,
  type AssignmentPolicy,
  type AttentionFlags,
  type InboxAssignment,
} from './workspaces/inboxAssignment';
export {
  InvitableRole,
  LineAllocation,
  LineAudience,
  SharedWorkspaceState,
  WorkspaceCallProfile,
  WorkspaceInvitation,
  WorkspaceKind,
  WorkspaceMembership,
  WorkspaceName,
  WorkspaceRole,
} from './workspaces/sharedWorkspace';
export {
  defaultSharedCallRoutingSettings,
  defaultWorkspaceAvailability,
} from './workspaces/sharedWorkspaceDefaults';
export {
  authorizeWorkspaceActiveCall,
  authorizeWorkspaceSdkCall,
  type CallAssignment,
} from './workspaces/workspaceActiveCall';
export {
  workspaceCallCandidates,
  type WorkspaceCallCandidate,
  type WorkspaceDevice,
} from './workspaces/workspaceCallCandidates';
export {
  WorkspaceChangeContext,
  WorkspaceCommand,
  type CommandOf,
} from './workspaces/workspaceCommand';
export { listWorkspaceDirectory, workspaceOverview } from './workspaces/workspaceDirectory';
export {
  createWorkspaceInDirectory,
  mutateWorkspaceInDirectory,
  operationIdentity,
} from './workspaces/workspaceDirectoryChanges';
export {
  authorizeWorkspaceLine,
  authorizeWorkspaceRecord,
} from './workspaces/workspaceEntitlement';
export { WorkspacePolicyError } from './workspaces/workspacePolicyError';
export {
  canChangeAccountSettings,
  canChangeRole,
  canManageRole,
  canRevokeInvitation,
  isLastOwner,
} from './workspaces/workspaceRoles';
export {
  personalSummary,
  workspacesForOwner,
  workspaceSummaries,
  workspaceSummary,
} from './workspaces/workspaceSummaries';
export { workspaceUsageOwner } from './workspaces/workspaceUsageOwner';
export {
  authorizeCreation,
  authorizedRequestBody,
  authorizePreferenceWrite,
  authorizeRecordAction,
  authorizeWorkspaceVizezRequest,
  requestedRecord,
  workspaceVizezLine,
  workspaceVizezMember,
  type RequestedRecord,
  type WorkspaceActivity,
  type WorkspaceVizezRequest,
} from './workspaces/workspaceVizezRequest';
