/** The phone of the shown account, and the state that spans the screens. No views. */
export { WorkspaceProvider } from './WorkspaceProvider';

// The phone: read a slice of it, and act through functions that never change.
export {
  personalOf,
  selectAssistantAnswers,
  useVizezActions,
  useVizezShallow,
  useVizezState,
  useVizezStore,
  VizezStateProvider,
  type VizezActions,
} from './phone/VizezStateProvider';
export { usePublished } from './phone/usePublished';
export type { PersonalVizez, VizezModel } from './phone/vizezModel';
export { contactCommand } from './conversations/contactSaving';
export { CHECKING_COMMAND, useCommandState, type AccountCommand } from './phone/accountCommands';
export {
  neverRead,
  selectActiveLine,
  selectLiveCall,
  syncStatusTexts,
  workspaceSyncStatus,
  type WorkspaceSyncStatus,
} from './phone/phoneSelectors';
export { newId } from './session/newId';
export type { WorkspaceActivation } from './session/usePersonalSource';
export type { DataProvenance } from './sync/workspaceState';
export {
  SettingSaveScopeProvider,
  useSettingSaveScope,
  type SettingSaveScope,
} from './settings/settingSaveScope';
export type { SettingChange } from './settings/settingsActions';
export {
  finishSavesBeforeMove,
  finishSettingSaves,
  trackField,
  trackSave,
} from './settings/unfinishedSaves';

// Sheets, notices and navigation, read and acted on in the same way.
export {
  usePublishedWorkspace,
  useWorkspace,
  useWorkspaceActions,
  useWorkspaceSelector,
  useWorkspaceShallow,
  useWorkspaceStore,
  WorkspaceStoreContext,
  type WorkspaceActions,
} from './view-model/workspaceStore';
export { useErrorReport, useInFront, usePageError } from './view-model/usePageError';
export type { WorkspaceViewModel } from './view-model/useWorkspaceViewModel';
export type { WorkspaceNavigationBridge } from './view-model/viewState';
export { placedCallNotices } from './view-model/usePlacedCallNotice';
export { useCallReview, type CallReview } from './view-model/callReview';
export {
  sheetRoutePaths,
  type RoutedSheet,
  type SheetRouteEntry,
  type WorkspaceSheet,
} from './view-model/sheets';
export { callReturnPreservesForm, usePreservedForm } from './navigation/callReturnPreservesForm';
export { conversationNavigation, isConversationPath } from './navigation/conversationNavigation';
export {
  reuseConversation,
  type NavigatorRoute,
  type NavigatorState,
} from './navigation/reuseConversation';
export { withoutPages } from './navigation/withoutPages';
export { openInSystemDialer } from './calls/openInSystemDialer';
export type {
  CallerContactReview,
  CallerContactReviewSession,
} from './calls/callerContactReviewSessions';

// People, their conversations, and what is being written to them.
export {
  InboxStateProvider,
  useConversationDraft,
  useDraftStatus,
  useHasReturnedText,
  useInboxActions,
  useInboxFilter,
  useInboxOpen,
  useInboxSelector,
  useInboxState,
  useSenderReads,
  useSentTexts,
  useUnsentReplies,
  useTextUnderWay,
} from './inbox/InboxStateProvider';
export {
  selectAllLines,
  selectConversationName,
  selectFollowUps,
  selectHomeContext,
  selectPeople,
  selectPersonKeyFor,
  selectPersonThread,
  selectSearchablePeople,
} from './inbox/peopleSelectors';
export { useAssignmentPolicy } from './inbox/useAssignmentPolicy';
export { isBlockedNumber, visibleMessages } from './inbox/visibleMessages';
export {
  hasPendingConversationDraftWrites,
  waitForConversationDraftWrites,
} from './inbox/draftWrites';
export { beforeTyped, isUnderWay, type SentText } from './inbox/sentTexts';
export { sendingReplies, withRepliesUnderWay } from './inbox/sendingReplies';
export type { InboxSession } from './inbox/workspaceInbox';
export {
  ComposeDraftsProvider,
  useComposeDraft,
  useComposeDrafts,
  useDialDraft,
  useWorkspaceDialDraft,
} from './compose/ComposeDraftsProvider';
export { callingCountries, destinationResult, formattedDestination } from './compose/dialInput';
export {
  createComposeDrafts,
  type ComposeDraft,
  type ComposeDrafts,
} from './compose/composeDrafts';
export {
  MessageDefinitelyFailed,
  MessageFinalUncertain,
  MessageLeftUncertain,
  MessageOutcomeUncertain,
  MessagePolicyBlocked,
  messageReplayWarning,
  messageStatusCheckGuidance,
} from './conversations/messageErrors';
export type { RetryRecord } from './conversations/messageStorage';

export { forgetComposeDrafts } from './compose/keptComposeDrafts';
export { forgetCallerCards } from './handoffs/callerCardFeed';
export { useAccountOfPage } from './handoffs/useAccountOfPage';
export { holds } from './handoffs/holds';

export * from './contacts';
export * from './directory';
export * from './numbers';
export * from './cell-number';
