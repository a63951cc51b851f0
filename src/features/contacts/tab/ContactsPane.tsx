/*
 * Draws the contacts body, with a search field above it when neither the persistent input nor the
 * native list is showing. The field keeps no text of its own: it reads the workspace's query and
 * writes each change back there.
 */
import { View } from 'react-native';
import {
  usePersonalDirectoryDisplayFallback,
  useWorkspaceActions,
  useWorkspaceSelector,
} from '@/workspace';
import { AndroidWorkspaceSearch } from '../list/AndroidWorkspaceSearch';
import { useNativeDirectoryFallback } from '../native/directory/NativeDirectoryFallbackProvider';
import { nativeContactDirectoryAvailable } from '../native/directory/NativeContactDirectory';
import { usePersistentContactsInputVisible } from '../native/input/contactsInput';
import { ContactsBody } from './ContactsScreen';

/** The contacts for one pane of a split layout, which no screen of the app has. */
export function ContactsPane() {
  const inputVisible = usePersistentContactsInputVisible();
  const displayFallback = usePersonalDirectoryDisplayFallback();
  const gaveUp = useNativeDirectoryFallback();
  // The native list counts as showing only if it is available and neither fallback is on. Either
  // fallback therefore brings the search field back, unless the persistent input is visible.
  const listVisible = nativeContactDirectoryAvailable && !displayFallback && !gaveUp;
  const query = useWorkspaceSelector((workspace) => workspace.query);
  const { setQuery } = useWorkspaceActions();
  return (
    <View style={{ flex: 1 }}>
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
