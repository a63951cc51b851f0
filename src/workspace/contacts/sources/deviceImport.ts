import type { ContactsPermission } from '@/data';
import type {
  ContactConnection,
  ContactImportPermission,
  ContactSnapshotEntry,
  ContactSourceDocument,
  ContactSourceRepository,
} from '@/domain';
import type { NativeContact, NativeContactRead } from '@/native';
import { ContactsAccessFailure, contactsAccessRefused, contactsReadable } from '../contactsAccess';
import { readDeviceContactSnapshot, withdrawSources, type SnapshotOptions } from './deviceSnapshot';

export type DeviceConnection = Pick<ContactConnection, 'id' | 'deviceId' | 'platform'>;

export type ImportOptions = Omit<SnapshotOptions, 'revoke' | 'observePermission'> & {
  /** Access has narrowed to a selection: the contacts shown so far have to go. */
  narrowing(): void;
  /** A document that may be shown while the import runs. */
  visibility(document: ContactSourceDocument): void;
};

type Device = {
  repository: ContactSourceRepository;
  connection: DeviceConnection;
  readReviews(): Promise<readonly string[]>;
  now(): number;
};

/** Takes the address book in, unless access changes meanwhile. Gives nothing to a caller that has left. */
export async function importDeviceContacts(
  { repository, connection, readReviews, now }: Device,
  permission: ContactsPermission,
  options: ImportOptions,
): Promise<{ document: ContactSourceDocument; result: NativeContactRead } | undefined> {
  const { current } = options;
  const withdrawal = { ...options, revoke: () => repository.revokeDevice(connection.id) };
  if (!contactsReadable(permission)) {
    if (contactsAccessRefused(permission)) await withdrawSources(withdrawal);
    throw new ContactsAccessFailure(permission);
  }
  let recorded = permission;

  async function begin(granted: ContactImportPermission) {
    if (granted === 'limited') {
      const { connections } = await repository.read();
      const before = connections.find(({ id }) => id === connection.id);
      if (before?.permission !== 'limited') options.narrowing();
    }
    const token = await repository.beginDevice(connection, granted);
    recorded = granted;
    const document = current() ? await repository.read() : undefined;
    if (document && current()) options.visibility(document);
    return token;
  }

  async function observePermission(observed: ContactsPermission) {
    if (current() && observed !== recorded && contactsReadable(observed)) await begin(observed);
  }

  const token = await begin(permission);
  if (!current()) return undefined;
  const result = await readDeviceContactSnapshot({ ...withdrawal, observePermission });
  if (!current()) return undefined;

  if (result.permission !== permission) {
    await observePermission(result.permission);
    if (contactsAccessRefused(result.permission)) await withdrawSources(withdrawal);
    throw new Error('Contacts access changed. Import contacts again.');
  }
  const document = await repository.commitDevice(token, {
    records: result.contacts.map((contact) => sourceRecord(contact, connection)),
    permission,
    truncated: result.truncated,
    checkpoint: String(now()),
    reviews: await readReviews(),
  });
  return current() ? { document, result } : undefined;
}

function sourceRecord(contact: NativeContact, connection: DeviceConnection): ContactSnapshotEntry {
  const { displayName, vizezNumbers, emailAddresses, vizezLabels, source } = contact;
  return {
    sourceLabel: source?.accountLabel,
    reference: {
      _tag: 'Device',
      platform: connection.platform,
      // The connection outlives a change of the device's id, and so do the contacts' identities.
      deviceId: connection.id,
      // Contacts that are kept on the phone itself may belong to no account.
      accountId: source?.accountId || 'device',
      recordId: source?.recordId || contact.id,
    },
    data: {
      displayName,
      phones: [...vizezNumbers],
      emails: [...emailAddresses],
      ...(vizezLabels && { vizezLabels: labelledNumbers(vizezNumbers, vizezLabels) }),
    },
  };
}

/** The phone lists the labels in the order of the numbers. */
function labelledNumbers(numbers: readonly string[], labels: readonly string[]) {
  return numbers.flatMap((number, place) => {
    const label = labels[place];
    return label ? [{ number, label }] : [];
  });
}
