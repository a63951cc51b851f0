import { NativeContactDirectory } from '../native/directory/NativeContactDirectory';
import {
  ContactsInputFallback,
  PersistentContactsInput,
  usePersistentContactsInputVisible,
} from '../native/input/contactsInput';
import { FallbackContacts } from './FallbackContacts';

function AppList() {
  return (
    <ContactsInputFallback>
      <FallbackContacts inputOwned={usePersistentContactsInputVisible()} />
    </ContactsInputFallback>
  );
}

const fallback = <AppList />;

/** The native search field and list where the phone has them and they work; else the app's own. */
export function AndroidContacts() {
  return (
    <>
      <PersistentContactsInput />
      <NativeContactDirectory fallback={fallback} />
    </>
  );
}
