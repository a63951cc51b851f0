import { ContactsScreen } from '@/features/contacts/tab/ContactsScreen';
import { NativeDirectoryFallbackProvider } from '@/features/contacts/native/directory/NativeDirectoryFallbackProvider';
import { AssistantScreen, HomeScreen, SearchScreen } from '@/features/inbox';
import { WorkspaceAssistantPreferences } from '@/features/settings/assistant/hub/WorkspaceAssistantPreferences';

type Section = 'Inbox' | 'Contacts' | 'Assistant';

const Assistant = () => <AssistantScreen preferences={<WorkspaceAssistantPreferences />} />;

const screens = { Inbox: HomeScreen, Contacts: ContactsScreen, Assistant };

/** The first screen of a section. Home has a second face, the search. */
export function NativeScreen({ section, search = false }: { section: Section; search?: boolean }) {
  const Screen = search && section === 'Inbox' ? SearchScreen : screens[section];
  return (
    <NativeDirectoryFallbackProvider>
      <Screen />
    </NativeDirectoryFallbackProvider>
  );
}
