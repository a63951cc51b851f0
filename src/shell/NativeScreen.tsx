import { ContactsScreen } from '@/features/contacts/tab/ContactsScreen';
import { NativeDirectoryFallbackProvider } from '@/features/contacts/native/directory/NativeDirectoryFallbackProvider';
import { AssistantScreen, HomeScreen, SearchScreen } from '@/features/inbox';
import { WorkspaceAssistantPreferences } from '@/features/settings/assistant/hub/WorkspaceAssistantPreferences';

type Section = 'Inbox' | 'Contacts' | 'Assistant';

/** Naming a screen loads it, so only the one that is asked for is named. */
function screenOf(section: Section, search: boolean) {
  if (section === 'Contacts') return <ContactsScreen />;
  if (section === 'Inbox') return search ? <SearchScreen /> : <HomeScreen />;
  return <AssistantScreen preferences={<WorkspaceAssistantPreferences />} />;
}

/** The first screen of a section. Home has a second face, the search. */
export function NativeScreen({ section, search = false }: { section: Section; search?: boolean }) {
  return (
    <NativeDirectoryFallbackProvider>{screenOf(section, search)}</NativeDirectoryFallbackProvider>
  );
}
