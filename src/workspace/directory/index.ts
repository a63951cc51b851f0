/** The contacts as lists show them: rows, summaries, search and favorites. */
export type { Favorites } from './favorites/useFavorites';
export type { ContactsInputOwner } from './input/contactsInputOwner';
export {
  emptyContactsInputState,
  supportsDirectoryInputProtocol,
  type ContactsInputEvent,
  type ContactsInputNativeBinding,
  type ContactsInputRenderer,
  type ContactsInputState,
} from './input/contactsInputRecords';
export {
  ContactsInputContext,
  useContactsInputOwner,
  useContactsInputState,
} from './input/useContactsInput';
export { visibleContactCount } from './rows/contactPages';
export { appleDirectoryFilters, type DirectoryFilter } from './rows/directoryFilters';
export type { DirectoryRow } from './rows/directoryRow';
export { normalizeContactDirectorySearch } from './rows/directorySearch';
export type { DirectoryActions } from './store/directoryActions';
export {
  DIRECTORY_PROTOCOL_VERSION,
  type DirectoryActionEvent,
  type DirectoryControls,
  type DirectorySnapshot,
} from './store/directoryRecords';
export { useWorkspaceDirectory } from './useWorkspaceDirectory';
export {
  useDirectoryActions,
  useDirectoryControls,
  useDirectoryCreateContact,
  useDirectoryPublicationReady,
  useDirectoryRowPublication,
  useDirectoryRows,
  usePersonalDirectoryDisplayFallback,
  WorkspacePresentationProvider,
} from './WorkspacePresentationProvider';
