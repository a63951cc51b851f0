import type { MeetingBot } from '../accounts/meetingBot';
import type { SenderTermsAcceptance } from '../accounts/senderTerms';
import type { ThreadClaim } from '../accounts/workspaces/inboxAssignment';
import type { AssistantModelPolicy, AssistantModelRoles } from '../calls/assistant/assistantModels';
import type { AssistantPersona } from '../calls/assistant/assistantPersona';
import type { CallFollowUp } from '../calls/callFollowUp';
import type { CallRecordingSettings, RecordingDisclosure } from '../calls/callRecordingSettings';
import type { CallRoutingSettings } from '../calls/callRoutingSettings';
import type { OwnerAvailability } from '../calls/ownerAvailability';
import type { CallerBlockList } from '../contacts/callerBlockList';
import type { ContactGroups } from '../contacts/contactGroups';
import type { ConversationRead } from '../messaging/conversationRead';
import type { MessageRecord } from '../messaging/messageRecord';
import type { NumberDiscoveryDraft } from '../numbers/acquisition/numberDiscoveryDraft';
import type { NumberOrder } from '../numbers/acquisition/numberOrder';
import type { PortOrder } from '../numbers/ports/portOrder';
import type {
  ContactLanguagePreference,
  HistoricalLine,
  SyncedCall,
  OwnerContactReplica,
  WorkspaceLine,
} from './workspaceRecords';

/** The settings that several devices may edit at once, each saved over the revision it was read at. */
export type SettingDocuments = {
  ownerAvailability: OwnerAvailability;
  callRecording: CallRecordingSettings;
  assistantModelPolicy: AssistantModelPolicy;
  contactGroups: ContactGroups;
  callerBlockList: CallerBlockList;
};

/** The ids of the models that the service supports in each role. */
export type AssistantModelCatalog = Record<keyof AssistantModelRoles, readonly string[]>;

export type SenderTerms = {
  version: string;
  attestation: string;
  /** Of this version. */
  acceptance?: SenderTermsAcceptance;
};

/** All of a workspace that is not kept record by record. */
export type WorkspaceHead = Partial<SettingDocuments> & {
  mode?: string;
  ownerAccountId?: string;
  /** One sentence about a fault of the service. */
  serviceIssue?: string;
  lines: readonly WorkspaceLine[];
  historicalLines?: readonly HistoricalLine[];
  numberAcquisitions?: readonly NumberOrder[];
  portOrders?: readonly PortOrder[];
  numberDiscoveryDraft?: NumberDiscoveryDraft;
  meetingBots?: readonly MeetingBot[];
  meetingCalendarUpdatedAt?: number;
  /** A document that was never saved has revision 0, or none. */
  settingRevisions?: Partial<Record<keyof SettingDocuments, number>>;
  assistantPersona?: AssistantPersona;
  /** The models in effect. */
  models?: Partial<AssistantModelRoles>;
  assistantModelCatalog?: AssistantModelCatalog;
  routingSettings?: CallRoutingSettings;
  doNotDisturb?: boolean;
  /** Null while the owner has not seen the notice; absent when that isn't known. */
  recordingDisclosure?: RecordingDisclosure | null;
  senderTerms?: SenderTerms;
  /** The devices that share their contacts' numbers for caller screening. */
  screeningDevices?: readonly string[];
  contactLanguagePreferences?: readonly ContactLanguagePreference[];
  /** Where a head has its own read markers, they stand in for those kept as records. */
  conversationReads?: readonly ConversationRead[];

  // What only a shared account's workspace has.
  workspaceId?: string;
  membershipId?: string;
  threadClaims?: readonly ThreadClaim[];
  ringInvitations?: readonly { invitationId: string; callId: string }[];
};

/** Everything the app shows of an account. */
export type WorkspaceSnapshot = WorkspaceHead & {
  calls: readonly SyncedCall[];
  messages: readonly MessageRecord[];
  contacts: readonly OwnerContactReplica[];
  callFollowUps?: readonly CallFollowUp[];
};
