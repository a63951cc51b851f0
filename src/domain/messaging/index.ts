export { BridgeEnvelope, channelEventDedupeKey, ChannelEventRecord } from './bridgeEnvelope';
export { BrowserTextAlert } from './browserTextAlert';
export {
  carrierChannelContext,
  CarrierChannelContext,
  CarrierChannelError,
  carrierChannelRead,
  carrierRecordKinds,
  CarrierSyncRecord,
  decodeCarrierSyncRecord,
  rejectCarrierJids,
  type CarrierRecordKind,
} from './carrierChannel';
export {
  carrierMessageReason,
  messageDeliveryFailure,
  smsCarrierOptOutCode,
} from './carrierFailures';
export {
  advanceChannelRead,
  ChannelDraft,
  ChannelReadError,
  ChannelReadPosition,
  channelRecordKey,
} from './channelConversationRecords';
export {
  ChannelEvent,
  ChannelEventPrivacy,
  channelEventTarget,
  ChannelMessageBody,
  ChannelRevision,
  ChannelText,
  ChannelTimestamp,
  WhatsAppParticipantId,
} from './channelEvent';
export {
  CarrierPeer,
  ChannelId,
  ConnectedAccountId,
  ConnectionId,
  ConversationId,
  DeviceId,
  IdentifierText,
  isWhatsAppJid,
  LeaseId,
  LineAssignmentId,
  MeetingBotId,
  RemoteEventId,
  RemoteMediaId,
  RemoteMessageId,
  SourcePersonId,
  WhatsAppGroupId,
  WhatsAppLid,
  WhatsAppVizezJid,
} from './channelIds';
export {
  callChannelLabel,
  CarrierChannelSource,
  Channel,
  ChannelConversation,
  ChannelCustody,
  ChannelSource,
  MeetingChannelSource,
  RemoteThreadId,
  WhatsAppChannelSource,
} from './channelRecord';
export {
  CHANNEL_SCHEMA_CAPABILITY,
  CHANNEL_SCHEMA_HEADER,
  CHANNEL_SCHEMA_VERSION,
  CHANNEL_SCHEMA_VERSIONS,
  ChannelCapabilityError,
  channelReadPaths,
  channelSchemaHeaders,
  ChannelSchemaVersion,
  channelUpdateResponse,
  ChannelUpdateResponse,
  negotiateChannelSchema,
  requireChannelSchema,
} from './channelSchema';
export {
  channelConversationKey,
  ChannelIdentityError,
  isCarrierThread,
  validateChannelThread,
} from './channelThread';
export {
  conversationKey,
  normalizeConversationNumber,
  readConversationKey,
} from './conversationKey';
export {
  advancedRead,
  ConversationRead,
  ConversationReadError,
  ConversationReadRequest,
  isConversationUnread,
  markConversationRead,
  markUnblockedTextsRead,
  mostTextsNamedRead,
} from './conversationRead';
export { firstContactSmsText, smsLengthLimit, smsOptOutFooter } from './firstContactSms';
export {
  isUnsentMessageRefusal,
  MessageReadbackError,
  readMessageAttempt,
  type MessageAttempt,
  type MessageReadback,
} from './messageReadback';
export { withMessageReceipt } from './messageReceipt';
export {
  failedMessageStatuses,
  finalMessageStatuses,
  MessageAttachment,
  MessageRecord,
} from './messageRecord';
export { laterReadMarker, type ReadMarker } from './readMarker';
export {
  isSmsConversationInitiation,
  isVerifiedSmsInbound,
  mergeSmsReplyConsent,
  smsConsentEvent,
  SmsReplyConsent,
  type SmsConsentEvent,
} from './smsConsent';
export {
  prepareSmsInvitation,
  resolveSmsInvitation,
  SmsInvitation,
  smsInvitationLifetimeMs,
  SmsInvitationPublic,
  SmsInvitationRejected,
  smsInvitationShare,
  SmsInvitationShare,
  smsRecipientCtaVersion,
  type SmsInvitationIssue,
  type SmsInvitationLookup,
} from './smsInvitation';
export {
  formatSmsInvitationCode,
  newSmsInvitationCode,
  normalizeSmsInvitationCode,
  SmsInvitationCode,
} from './smsInvitationCode';
export { smsKeyword, type SmsKeyword } from './smsKeyword';
export {
  smsOptedOutGuidance,
  SmsPolicyError,
  smsPolicyUnavailable,
  smsRecipientFirstGuidance,
  smsRefusal,
  type SmsPolicyCode,
} from './smsPolicyError';
export {
  assertSmsRecipientAllowed,
  authorizeSmsRecipient,
  inboundSmsPreference,
  newerSmsPreference,
  SmsPreference,
  smsSenderOptedOut,
  type InboundSmsEvent,
  type SmsPreferenceStore,
} from './smsPreference';
export {
  claimSmsReply,
  firstResponseDisclosure,
  prepareSmsReply,
  smsDisclosureVersion,
  textWithoutDisclosure,
  type PreparedSmsReply,
  type SmsClaimStore,
  type SmsOrigin,
  type SmsReplyRequest,
  type SmsRoute,
} from './smsReply';
export { SmsReplyAvailability } from './smsReplyAvailability';
export {
  ChannelMigrationError,
  decodeStoredChannel,
  migrateLegacyPersonalChannel,
} from './storedChannel';
export * from './whatsapp';
