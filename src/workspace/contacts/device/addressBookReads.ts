import { contactForegroundPlan, type ContactResync, type ContactsPermission } from '@/data';
import type { ContactSourceDocument, OwnerContactReplica } from '@/domain';
import { vizezNative } from '@/native';
import { contactsReadable, readContactsPermission } from '../contactsAccess';
import type { OpenContacts } from './useOpenContacts';

export type DeviceContactsRead = {
  contacts: readonly OwnerContactReplica[];
  /** One sentence about the import. */
  status: string;
  complete: boolean;
};

export type AddressBookResync = ContactResync<DeviceContactsRead | undefined>;

type Read = { permission: ContactsPermission; current(): boolean; explicit: boolean };

/** Reads the address book if a read is due; one that the owner asked for always is. */
export async function refreshAddressBook(
  contacts: OpenContacts,
  resync: AddressBookResync,
  { permission, current, explicit }: Read,
): Promise<DeviceContactsRead | undefined> {
  const { store } = contacts;
  await store.open();
  // The owner's is always due, and the document can't be read while access is being withdrawn.
  const document = explicit ? undefined : await store.repository.read();
  const { scope, last } = lastRead(contacts, document);
  let ran = false;
  const read = () => {
    ran = true;
    return importAddressBook(contacts, permission, current);
  };
  const refresh = () => resync.refresh(scope, read, { ...last, explicit, permission });
  // Coming back from the permission prompt starts a read of its own, which this one may have joined.
  // When that one finds nothing due, or fails, the owner's request is still open.
  const result = await refresh().catch((failure: unknown) => {
    if (ran) throw failure;
  });
  return result ?? (explicit && current() ? refresh() : undefined);
}

/**
 * Keeps contacts that were imported once in step with the address book, and with the access to it. Of
 * an owner who has `answered` whether numbers are shared, the names are read in any case.
 */
export async function rereadAddressBook(
  contacts: OpenContacts,
  resync: AddressBookResync,
  { cachedContacts, answered }: { cachedContacts: number; answered: boolean },
): Promise<void> {
  const source = await contacts.store.repository.read();
  const permission = await readContactsPermission();
  if (!contacts.isLive()) return;
  const isFirst = contactForegroundPlan({ source, cachedContacts, permission }) === 'none';
  if (isFirst && !(answered && contactsReadable(permission))) return;
  const { scope, last } = lastRead(contacts, source);
  await resync.run(scope, () => importAddressBook(contacts, permission, contacts.isLive), {
    ...last,
    permission,
  });
}

function lastRead({ accountId, store }: OpenContacts, document?: ContactSourceDocument) {
  const { id } = store.connection;
  const connection = document?.connections.find((known) => known.id === id);
  return {
    scope: `${accountId}:${id}`,
    last: { previous: connection?.permission, checkpoint: connection?.checkpoint },
  };
}

async function importAddressBook(
  contacts: OpenContacts,
  permission: ContactsPermission,
  wanted: () => boolean,
): Promise<DeviceContactsRead | undefined> {
  const { store, isLive, show } = contacts;
  const current = () => isLive() && wanted();
  // What may no longer be seen goes, whether or not the caller still waits.
  const clear = () => isLive() && contacts.clear();
  if (!current()) return undefined;

  const imported = await store.import(permission, {
    read: () => vizezNative.getContacts(),
    permission: readContactsPermission,
    current,
    narrowing: clear,
    visibility: show,
    purge() {
      clear();
      if (isLive()) contacts.setStatus('');
      // The lists held the cloud contacts too, and those stay.
      store.repository.read().then(
        (document) => isLive() && show(document),
        () => {},
      );
    },
  });
  if (!imported || !current()) return undefined;

  const { contacts: read, truncated } = imported.result;
  const gap = truncated ? ' (read incomplete; missing contacts retained)' : '';
  const status = `${read.length} source contacts imported${gap}.`;
  const { deviceContacts } = show(imported.document);
  contacts.setStatus(status);
  return { contacts: deviceContacts, status, complete: !truncated };
}
