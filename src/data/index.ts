/** What the device keeps of an account, and how that stays in step with the service. */

export {
  scopedPath,
  type SharedAccountCommand,
  workspaceAccessDenied,
} from './accounts/directoryRequests';
export type { AccountCommand } from './accounts/accountDirectory';
export type { AccountSelectionMode, AccountSummary } from './accounts/directoryState';
export * from './accounts/SharedWorkspacesProvider';

export * from './commands/pendingCommands';
export * from './commands/saveSettingDocument';
export * from './commands/settingFailures';

export type { DeviceContactSourceStorage } from './contact-sources/contactSourceStorage';
export * from './contact-sources/deviceContactsFromNative';
export * from './contact-sources/projectContactSourceCache';
export type { ContactSourceLink, LinkedSource } from './contact-sources/projectPeopleSources';

export { type ConversationDraft, type DraftStorage, draftStorage } from './drafts/draftStorage';
export {
  forgetNumberDiscoveryCache,
  type NumberDiscoveryCacheRecord,
  readNumberDiscoveryCache,
} from './drafts/numberDiscoveryCache';
export * from './drafts/numberDiscoveryCoordinator';
export * from './drafts/syncNumberDiscoveryWithRetry';

export * from './keys/contactPhotos';
export { type ContactResync, createContactResync } from './keys/contactResync';
export {
  contactForegroundPlan,
  type ContactResyncOptions,
  contactsAccessWithdrawn,
  type ContactsPermission,
} from './keys/contactResyncSchedule';
export {
  contactSharingPromptVisible,
  readContactSharingAnswered,
  rememberContactSharingAnswered,
  screeningFootnote,
} from './keys/contactSharing';
export {
  createFavoritePersistence,
  type FavoritePersistence,
  mergeRestoredFavoriteIds,
} from './keys/favorites';
export * from './keys/forgetAccountKeys';
export { markMatchReviewed, readMatchReviewAnswers, useReviewedMatches } from './keys/matchReviews';

export type { SavedSyncState } from './records/savedSyncState';
export * from './records/syncedWorkspace';

export {
  forgetSavedWorkspace,
  openContactSourceStorage,
  openSavedWorkspace,
} from './saved/appRecordStore';
export * from './saved/hydration';
export {
  availableLineId,
  type LocalState,
  type SavedWorkspace,
  type SavedWorkspaceRules,
} from './saved/savedWorkspace';
export type { SavedWorkspaceHandle } from './saved/savedWorkspaceHandle';

export * from './storage/accountWorkspaceIdentity';
export { accountScopePrefix } from './storage/scopeForgetting';
export * from './storage/workspaceCacheStore';

export { isWorkspaceAnswer } from './sync/followStream';
export * from './sync/incrementalTransport';
export type { WorkspaceReadOutcome, WorkspaceReadTask } from './sync/orderedReads';
export * from './sync/sharedGroupTransport';
export * from './sync/workspaceSync';

export * from './waiting/allOrFirstFailure';
export * from './waiting/busyService';
export * from './waiting/waitFor';
