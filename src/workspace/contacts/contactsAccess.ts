import { contactsAccessWithdrawn, type ContactsPermission } from '@/data';
import { vizezNative } from '@/native';

export class ContactsAccessFailure extends Error {
  override name = 'ContactsAccessFailure';

  constructor(readonly permission: ContactsPermission) {
    super(
      permission === 'unavailable'
        ? 'Device contacts are unavailable.'
        : 'Allow contacts access in system settings.',
    );
  }
}

export function contactsReadable(
  permission?: ContactsPermission,
): permission is 'granted' | 'limited' {
  return permission === 'granted' || permission === 'limited';
}

/** The owner has said no, so nothing of the address book may stay or be shared. */
export function contactsAccessRefused(permission?: ContactsPermission): boolean {
  return permission === 'blocked' || (!!permission && contactsAccessWithdrawn(permission));
}

/** Shows no prompt. */
export async function readContactsPermission(): Promise<ContactsPermission> {
  return (await vizezNative.getCapabilities()).contacts.permission;
}
