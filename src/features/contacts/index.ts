/** The contacts: their list, a contact's page, a new contact, and possible duplicates. */
export { ContactPersonRow, type PersonRow } from './people/ContactPersonRow';
export { useNumberInput } from './new-contact/fieldHandles';
