/** What the device keeps of an account, and how that stays in step with the service. */

export { workspaceAccessDenied } from './accounts/accessDenied';
export { scopedPath, type SharedAccountCommand } from './accounts/directoryRequests';
export type { AccountCommand } from './accounts/accountDirectory';
export { isSameContext, type AccountSummary } from './accounts/directoryState';
export { useAccountTaken } from './accounts/useAccountTaken';
export { useForAccount } from './accounts/useForAccount';
export {
  SharedWorkspacesContext,
  SharedWorkspacesProvider,
  useSelectedAccount,
  useSharedWorkspaces,
  type SharedWorkspaces,
} from './accounts/SharedWorkspacesProvider';

export {
  createPendingCommands,
  type CommandIdentity,
  type CommandUnderWay,
  type PendingCommand,
  type PendingCommands,
  type PendingMessage,
} from './commands/pendingCommands';
export {
  saveSettingDocument,
  type SettingDocument,
  type SettingSaveOptions,
} from './commands/saveSettingDocument';
export { requireSettingScope, SettingWriteFailure } from './commands/settingFailures';

export {
  projectContactSourceCache,
  type ContactSourceProjection,
} from './contact-sources/projectContactSourceCache';

export {
  type ConversationDraft,
  type DraftStorage,
  draftStorage,
  type StoredSentText,
} from './drafts/draftStorage';
export {
  forgetNumberDiscoveryCache,
  type NumberDiscoveryCacheRecord,
  readNumberDiscoveryCache,
} from './drafts/numberDiscoveryCache';
export {
  createNumberDiscoveryCoordinator,
  type NumberDiscoveryCoordinator,
} from './drafts/numberDiscoveryCoordinator';
export { syncNumberDiscoveryWithRetry } from './drafts/syncNumberDiscoveryWithRetry';

export { keepCellSettings, readCellSettings, useVerifiedCell } from './keys/cellSettings';
export { forgetContactPhotos, onContactPhotosForgotten } from './keys/contactPhotos';
export { type ContactResync, createContactResync } from './keys/contactResync';
export {
  contactForegroundPlan,
  contactsAccessWithdrawn,
  type ContactsPermission,
} from './keys/contactResyncSchedule';
export {
  contactSharingPromptVisible,
  noteSharedAtSignOut,
  readContactSharingAnswered,
  rememberContactSharingAnswered,
  screeningFootnote,
  unsharedContactsNote,
  wasSharedAtSignOut,
} from './keys/contactSharing';
export {
  createFavoritePersistence,
  type FavoritePersistence,
  mergeRestoredFavoriteIds,
} from './keys/favorites';
export { forgetAccountKeys, type AccountKeyOwner } from './keys/forgetAccountKeys';
export { markMatchReviewed, readMatchReviewAnswers, useReviewedMatches } from './keys/matchReviews';
export { firstSenderReadsLoad, readSenderReads, saveSenderReads } from './keys/senderReads';
export { sentCalls, sentPurchases, type SentCall } from './keys/sentCommands';
export {
  dropUnsavedText,
  keepUnsavedText,
  readUnsavedText,
  type UnsavedText,
} from './keys/unsavedTexts';

export { createSyncedWorkspace, type SyncedWorkspace } from './records/syncedWorkspace';

export {
  dropSavedRecords,
  forgetSavedWorkspace,
  openContactSourceStorage,
  openSavedWorkspace,
} from './saved/appRecordStore';
export {
  isWorkspaceHydratedForAccount,
  waitingForNativeHistory,
  WorkspaceHydrationGeneration,
  type HydrationState,
} from './saved/hydration';
export {
  availableLineId,
  type LocalState,
  type SavedWorkspace,
  type SavedWorkspaceRules,
} from './saved/savedWorkspace';
export type { SavedWorkspaceHandle } from './saved/savedWorkspaceHandle';

export {
  accountWorkspaceIdentity,
  knownAccountWorkspaceIdentity,
} from './storage/accountWorkspaceIdentity';
export { workspaceCacheStore } from './storage/workspaceCacheStore';

export { soundWorkspace } from './records/soundRecords';
export { createIncrementalWorkspaceTransport } from './sync/incrementalTransport';
export type { WorkspaceReadOutcome, WorkspaceReadTask } from './sync/orderedReads';
export { forgetSharedGroupReads, readSharedGroup } from './sync/sharedGroupReads';
export { createWorkspaceSync, type WorkspaceSync } from './sync/workspaceSync';

export { allOrFirstFailure } from './waiting/allOrFirstFailure';
export { busyRetryAfterMs, createBusyDeadlines, type BusyDeadlines } from './waiting/busyService';
export { waitFor } from './waiting/waitFor';
