// The service's side alone: the app calls none of these rules.
export {
  isRunning,
  WhatsAppAccount,
  WhatsAppCommandId,
  WhatsAppDeletionReceipt,
  whatsAppMaximumPendingPurges,
  WhatsAppNumber,
  WhatsAppOwnerId,
  WhatsAppPriorPurge,
  WhatsAppScopeChange,
  WhatsAppScopeErasure,
} from './account/account';
export { WhatsAppAccountError } from './account/accountError';
export {
  WhatsAppAccountEvent,
  WhatsAppAccountEventsResponse,
  WhatsAppAccountsResponse,
  whatsAppAccountStatus,
  whatsAppAccountView,
  WhatsAppAccountView,
} from './account/accountView';
export { authorizeWhatsAppChat } from './account/chatAuthorization';
export {
  cancelPairing,
  changeWhatsAppAccount,
  resumeCapabilities,
  WhatsAppAccountCommand,
} from './account/commands';
export {
  applyWhatsAppConnectionEvent,
  expireWhatsAppPairings,
  WhatsAppConnectionEvent,
} from './account/connectionEvents';
export {
  beginWhatsAppPairing,
  fenceChange,
  WhatsAppConnectionWork,
  type WhatsAppAccountChange,
} from './account/connectionWork';
export { WhatsAppConsent, whatsAppConsentV3, whatsAppConsentV4 } from './account/consent';
export { validateWhatsAppControlSize, whatsAppControlMaximumBytes } from './account/controlSize';
export { createWhatsAppAccount, CreateWhatsAppAccount } from './account/creation';
export {
  expiredPairing,
  isReviewed,
  linkable,
  linkedDevice,
  restoreReviewedDevice,
  WhatsAppAttention,
  WhatsAppAttentionReason,
  WhatsAppCapability,
  WhatsAppDevice,
  whatsAppDeviceName,
  WhatsAppLinkId,
  WhatsAppPairing,
  WhatsAppPairingChallenge,
  WhatsAppPairingMethod,
  WhatsAppRemoteAccountId,
  withoutWhatsAppPairing,
} from './account/device';
export { whatsAppPurgeBlocks, whatsAppPurgeFence, WhatsAppPurgeFence } from './account/purgeFence';
export { settleWhatsAppPriorPurges, settleWhatsAppScopePurge } from './account/purgeSettlement';
export {
  defaultWhatsAppSyncPolicy,
  listedChats,
  whatsAppChatSelected,
  whatsAppSyncConsequence,
  WhatsAppSyncConsequence,
  WhatsAppSyncPolicy,
  WhatsAppSyncPreview,
} from './account/syncPolicy';
export {
  AuthoritativePnLid,
  ChannelAliasError,
  channelAliasKey,
  ChannelConversationAlias,
  ChannelParticipantAlias,
  conversationAliasThreads,
  decodeConversationAlias,
  decodeParticipantAlias,
  participantAliasKey,
  resolveChannelAlias,
  resolveParticipantAliases,
  WhatsAppThread,
} from './aliases';
export {
  accountKeyBinding,
  AccountKeyError,
  authorizeAccountContentKey,
  authorizeAccountProtocolKey,
} from './bridge/accountKeys';
export { admitBridgeEvent, BridgeAdmissionContext, retainedDeletion } from './bridge/admission';
export { ChannelAdmissionError } from './bridge/admissionError';
export {
  BridgeConnectionError,
  BridgeRuntimeErasure,
  HostedBridgeCommand,
  HostedBridgeConnection,
  HostedBridgeRequest,
  ProviderRevocation,
} from './bridge/connection';
export {
  createHostedBridge,
  recordBridgeRuntimeErasure,
  transitionHostedBridge,
} from './bridge/connectionChanges';
export {
  bridgeColdStartLeaseMinimumMs,
  bridgeColdStartTimeoutMs,
  BridgeLease,
  bridgeLeaseMs,
  bridgeLeaseUsable,
  type LeaseTimes,
} from './bridge/lease';
export {
  AccountDataKeyBinding,
  authorizeProtocolSnapshot,
  ProtocolSnapshotError,
  ProtocolSnapshotLease,
  sameAccountDataKey,
  sameProtocolSnapshotLease,
  validateProtocolLeaseChange,
} from './bridge/protocolSnapshot';
export {
  authorizeBridgeRuntime,
  BridgeRuntimeClaims,
  BridgeRuntimeUnauthorized,
  validateBridgeLease,
  validateBridgeRuntimeLease,
  worksFor,
} from './bridge/runtimeClaims';
export {
  admitRetainedChannelEvent,
  messageTime,
  selectedByScope,
  type ChatEvent,
} from './bridge/scopeAdmission';
export { ChannelSyncScope, defaultChannelSyncScope } from './bridge/syncScope';
export { ChannelTargetError, channelTargetScope, type ChannelTargetScope } from './targetScope';
