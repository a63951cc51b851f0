import type { SyncedCall, WorkspaceSnapshot } from '@/domain';
import type { DropMap, PresentedCall } from '@/presentation';
import type { ActiveCall, ActiveCallOwner, CallActions, SessionActions } from '@/voice';
import type { ContactSharing, DeviceContacts } from '../contacts';
import type { ConversationActions } from '../conversations/conversationActions';
import type { NumberDiscovery, NumberDraftPersistence } from '../numbers';
import type { WorkspaceActivation } from '../session/usePersonalSource';
import type { OwnerAccount } from '../session/useVizezSession';
import type { SettingsActions } from '../settings/settingsActions';
import type { ShownSettings } from '../settings/shownSettings';
import type { WorkspaceSyncView } from '../sync/workspaceSyncState';
import type { AccountCommands } from './accountCommands';

type AccountFields = {
  /** Who is signed in, whichever account is shown. */
  account: OwnerAccount;
  workspaceActivation: WorkspaceActivation;
  /** Names the signed-in and the shown account together. */
  callSurfaceScope: string;
  /** The one sentence shown to the owner. */
  error: string | null;
  /** Makes room for another. The service's own notice stays until the owner closes it. */
  clearError(): void;
  /** The owner has closed it. */
  dismissError(): void;
  nativeStatus: string;
  /** Reads the workspace again, and tells whether that worked. */
  refresh(): Promise<boolean>;
};

type CallFields = {
  calls: readonly PresentedCall[];
  meetingCalls: readonly PresentedCall[];
  /** The call on this device, with its line and its contact's name. */
  activeCall: ActiveCall | null;
  /** What the service knows of that call. */
  activeCallContext: SyncedCall | undefined;
  activeCallOwner: ActiveCallOwner | undefined;
  /** Who "you" are on calls: "owner", or the membership in a shared account. */
  callParticipantId: string;
  activeCallParticipantId: string;
  /** The calls whose leg failed on this device, shared accounts' among them. */
  droppedCalls: DropMap;
  /** The `error`, where it tells of a call on this device. */
  callError: string | null;
  /** The device still holds a system call that has to be closed. */
  systemCallCleanup: 'pending' | 'failed' | null;
  callNotificationsReady: boolean | undefined;
  holdsOutgoingSetup(): boolean;
};

type ContactFields = ContactSharing &
  Pick<
    DeviceContacts,
    | 'contacts'
    | 'names'
    | 'sourceContacts'
    | 'duplicates'
    | 'contactSourceLinks'
    | 'contactSourceSeparations'
    | 'allowContactLinking'
    | 'separateContactSources'
  > & { duplicateCount: number };

/** The phone of the signed-in person's own account. It runs on while a shared account is shown. */
export type PersonalVizez = AccountFields &
  AccountCommands &
  WorkspaceSyncView &
  CallFields &
  CallActions &
  ConversationActions &
  ContactFields &
  NumberDiscovery &
  ShownSettings &
  SettingsActions &
  SessionActions;

/** What only shared accounts bring; with Personal shown, it is about their calls on this device. */
export type SharedAccountFields = {
  threadClaims: NonNullable<WorkspaceSnapshot['threadClaims']>;
  numberDraftPersistence?: NumberDraftPersistence;
  /** Says that the end of a shared account's call could not be confirmed. */
  endNotice: string | null;
  dismissEndNotice(): void;
};

export type LogicalCallEnd = {
  /** A call that is still live although this device's leg of it has ended. */
  logicalEndTarget: SyncedCall | null;
  endLogicalCall(callId: string): Promise<void>;
  endAssistantCall(callId: string): Promise<void>;
};

/** The one object through which every screen reads the shown account and acts on it. */
export type VizezModel = PersonalVizez &
  SharedAccountFields &
  LogicalCallEnd & {
    /** The personal phone, while a shared account is shown. */
    personal?: PersonalVizez;
  };
