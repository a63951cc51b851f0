import { View } from 'react-native';
import {
  appleDirectoryFilters,
  useContactsInputState,
  useDirectoryControls,
  useDirectoryCreateContact,
  usePersonalDirectoryDisplayFallback,
  useWorkspaceActions,
  useWorkspaceSelector,
  type DirectoryFilter,
} from '@/workspace';
import { AndroidWorkspaceSearch } from '../list/AndroidWorkspaceSearch';
import { useNativeDirectoryFallback } from '../native/directory/NativeDirectoryFallbackProvider';
import { nativeContactDirectoryAvailable } from '../native/directory/NativeContactDirectory';
import { usePersistentContactsInputVisible } from '../native/input/contactsInput';
import {
  useContactsFilterRequest,
  useDirectoryFilter,
  useRequestContactsFilter,
} from '../native/input/filterRequests';
import { ContactsBody } from './ContactsScreen';

/** The contacts for one pane of a split layout, which no screen of the app has. */
export function ContactsPane() {
  const inputVisible = usePersistentContactsInputVisible();
  const displayFallback = usePersonalDirectoryDisplayFallback();
  const gaveUp = useNativeDirectoryFallback();
  const listVisible = nativeContactDirectoryAvailable && !displayFallback && !gaveUp;
  const query = useWorkspaceSelector((workspace) => workspace.query);
  const { setQuery } = useWorkspaceActions();
  return (
    <View style={{ flex: 1 }}>
      <ContactsPaneHeader {...usePaneToolbar(inputVisible, listVisible)} />
      {!inputVisible && !listVisible && (
        <AndroidWorkspaceSearch
          contactsToolbar
          placeholder="Search contacts"
          value={query}
          onChange={setQuery}
        />
      )}
      <ContactsBody />
    </View>
  );
}

type PaneToolbar = {
  createEnabled: boolean;
  onCreate: () => void;
  options: readonly DirectoryFilter[];
  current: string;
  currentLabel: string;
  onFilter: (filter: string) => void;
};

/** Up to this many filters need no menu. */
const MOST_CHIPS = 4;

export function usePaneToolbar(inputVisible: boolean, listVisible: boolean): PaneToolbar {
  const { filters } = useDirectoryControls();
  const { enabled, createContact } = useDirectoryCreateContact();
  const inputFilter = useContactsInputState().filter;
  const listFilter = useDirectoryFilter();
  const requested = useContactsFilterRequest()?.filter ?? 'all';
  const withoutInput = listVisible ? listFilter : requested;
  const current = inputVisible ? inputFilter : withoutInput;
  return {
    createEnabled: enabled,
    onCreate: createContact,
    options: filters.length > MOST_CHIPS ? appleDirectoryFilters(filters) : [],
    current,
    currentLabel: filters.find(({ id }) => id === current)?.label ?? 'All',
    onFilter: useRequestContactsFilter(),
  };
}

/** On Android the list brings its own chips and button. */
function ContactsPaneHeader(_toolbar: PaneToolbar) {
  return null;
}
