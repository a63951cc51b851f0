export { earlierSyncCursor, syncCursorEpoch, syncCursorSequence } from './syncCursor';
export {
  isSyncKind,
  isSyncPage,
  syncKinds,
  type SyncChange,
  type SyncKind,
  type SyncPage,
  type SyncValue,
  type SyncValues,
} from './syncPage';
export type {
  ContactLanguagePreference,
  HistoricalLine,
  OwnerAudioPlace,
  SyncedCall,
  OwnerContactReplica,
  WorkspaceLine,
} from './workspaceRecords';
export type {
  AssistantModelCatalog,
  SenderTerms,
  SettingDocuments,
  WorkspaceHead,
  WorkspaceSnapshot,
} from './workspaceSnapshot';
