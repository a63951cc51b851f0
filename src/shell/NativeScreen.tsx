import { ContactsScreen } from '@/features/contacts/ContactsScreen';
import { NativeDirectoryFallbackProvider } from '@/features/contacts/NativeDirectoryFallbackProvider';
import { AssistantScreen } from '@/features/inbox/AssistantScreen';
import { HomeScreen } from '@/features/inbox/HomeScreen';
import { SearchScreen } from '@/features/inbox/SearchScreen';

type Section = 'Inbox' | 'Contacts' | 'Assistant';

const screens = { Inbox: HomeScreen, Contacts: ContactsScreen, Assistant: AssistantScreen };

/** The first screen of a section. Home has a second face, the search. */
export function NativeScreen({ section, search = false }: { section: Section; search?: boolean }) {
  const Screen = search && section === 'Inbox' ? SearchScreen : screens[section];
  return (
    <NativeDirectoryFallbackProvider>
      <Screen />
    </NativeDirectoryFallbackProvider>
  );
}
