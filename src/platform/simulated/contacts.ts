/*
 * Answers contact requests from the simulated system's state. Reads go through one filter that
 * applies the current permission, so a changed permission shows in the next call. The editor
 * writes to the same contact list, and later reads find what it saved.
 */
import { deviceContact } from './addressBook';
import { nativeError, type System } from './system';

/** The native module's side of the address book. */
export function contactMethods(system: System) {
  const readable = () => {
    const { contacts, contactsPermission } = system;
    // Limited access shows the first half, rounded up: of five contacts, three.
    if (contactsPermission === 'limited') return contacts.slice(0, Math.ceil(contacts.length / 2));
    return contactsPermission === 'granted' ? contacts : [];
  };

  return {
    async requestContactsPermission() {
      await system.prompt('contactsPermission');
      return system.contactsPermission;
    },

    getContacts: async (limit: number) => ({
      contacts: readable().slice(0, limit),
      permission: knownContactsPermission(system),
      truncated: readable().length > limit,
    }),

    async getContactsPage(limit: number, cursor: string | null) {
      const page = Number(cursor ?? 0);
      if (page === system.failingContactsPage) {
        throw nativeError('UNAVAILABLE', 'The address book could not be read.');
      }
      // The cursor is a page number as text. With a limit of 50, cursor "1" gives contacts 50 to
      // 99, and "2" follows only if more than 100 are readable.
      const end = (page + 1) * limit;
      return {
        contacts: readable().slice(end - limit, end),
        permission: knownContactsPermission(system),
        nextCursor: end < readable().length ? String(page + 1) : null,
      };
    },

    async openContactEditor(name: string, number: string) {
      system.editedContacts.push({ name, number });
      if (system.editorStatus === 'saved') {
        // The new id is one above the highest numeric id; ids that are no numbers count as 0.
        const last = system.contacts.reduce((most, { id }) => Math.max(most, Number(id) || 0), 0);
        system.contacts = [...system.contacts, deviceContact(last + 1, name, { mobile: number })];
      }
      return { status: system.editorStatus };
    },
  };
}

/** Only a request finds out that the system no longer asks. */
export const knownContactsPermission = ({ contactsPermission }: System) =>
  contactsPermission === 'blocked' ? 'denied' : contactsPermission;
