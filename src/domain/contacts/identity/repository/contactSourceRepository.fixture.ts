/*
 * Sets up a contact repository for tests without a device or a service. createMemoryStorage holds
 * the stored text and lets a test pause a modification before it reads or after it has written.
 * openRepository puts a repository with a settable clock and predictable ids on it, and several
 * may share one storage. The remaining helpers open the phone, run an import from begin to commit,
 * and build contacts and expected failures.
 */
import { createTurns } from '../../../base/turns';
import type { GoogleContactSource } from '../records/cloudContacts';
import type { ContactIdentitySourceRecord } from '../records/identityState';
import { googleContactSourceId } from '../records/sourceReference';
import type { ContactConnection } from './contactSourceDocument';
import type { ContactSourceFailureReason } from './contactSourceFailure';
import {
  type ContactSourceRepository,
  type ContactSourceStorage,
  createContactSourceRepository,
} from './contactSourceRepository';
import type { ContactSnapshotEntry, DeviceContactSnapshot } from './deviceContactSnapshot';

/** A storage as the app has it: one modification after another, and none stored that fails. */
export function createMemoryStorage(value: string | null = null) {
  // The turns belong to the storage and not to a repository, so two repositories on it also wait
  // for each other.
  const inTurn = createTurns();
  const memory = {
    value,
    /** What a modification waits for before it reads, and before it tells that it has stored. */
    beforeRead: Promise.resolve(),
    beforeDone: Promise.resolve(),
    // Parses the text as it is at the time of the call; an empty storage gives null.
    json: () => JSON.parse(memory.value ?? 'null'),
  };
  const storage: ContactSourceStorage = {
    modify: (change) =>
      inTurn(async () => {
        await memory.beforeRead;
        // If the change throws, the line below isn't reached and the old text stays.
        const changed = change({ value: memory.value, needsRefresh: false });
        memory.value = changed.value;
        // The text is stored by now, so a test that holds this promise sees a write whose caller
        // hasn't heard of it yet.
        await memory.beforeDone;
        return changed.result;
      }),
  };
  // The same object is returned, so a value or promise that a test assigns is what the next
  // modification uses.
  return Object.assign(memory, { storage });
}

export type MemoryStorage = ReturnType<typeof createMemoryStorage>;

/** A repository with a clock that tests set, and ids that count up from the prefix. */
export function openRepository(memory: MemoryStorage, prefix = 'id') {
  let ids = 0;
  const clock = { now: 1_000 };
  const repository = createContactSourceRepository({
    ownerId: 'owner',
    storage: memory.storage,
    // Read at each call from the very object that is returned, so "opened.now += 5" takes effect
    // at once.
    now: () => clock.now,
    // The first ids are id-1 and id-2. A second repository on the same storage needs another
    // prefix, or its ids would repeat.
    newId: () => `${prefix}-${(ids += 1)}`,
    // Numbers written without a country can be understood as American or British.
    countries: () => ['US', 'GB'],
  });
  return Object.assign(clock, { repository });
}

export const phone = { deviceId: 'phone', platform: 'android' } as const;

export async function openPhone(repository: ContactSourceRepository, reviews?: string[]) {
  const { connection } = await repository.openDevice(phone, reviews);
  return connection;
}

/** An entry of the address book that the connection reads. */
export function entry(
  connection: Pick<ContactConnection, 'id'>,
  recordId: string,
  data: Partial<ContactIdentitySourceRecord['data']> = {},
): ContactSnapshotEntry {
  return {
    sourceLabel: 'Phone',
    reference: {
      _tag: 'Device',
      platform: 'android',
      deviceId: connection.id,
      accountId: 'account',
      recordId,
    },
    data: { displayName: recordId, phones: [], emails: [], ...data },
  };
}

export async function importContacts(
  repository: ContactSourceRepository,
  connection: ContactConnection,
  records: ContactSnapshotEntry[],
  snapshot: Partial<DeviceContactSnapshot> = {},
) {
  const { permission = 'granted' } = snapshot;
  // Begin and commit are given the same permission, "granted" unless the snapshot names another.
  const token = await repository.beginDevice(connection, permission);
  return repository.commitDevice(token, { records, permission, truncated: false, ...snapshot });
}

export function googleContact(
  contactId: string,
  data: Partial<ContactIdentitySourceRecord['data']> = {},
  fields: Partial<ContactIdentitySourceRecord> = {},
): GoogleContactSource {
  // Scope "cloud" and revision 7 differ from what a device stores, so a test would notice if they
  // were taken over. The fields come last and can replace anything, but an id has to be changed
  // along with its reference.
  return {
    label: 'ann@example.com',
    fieldProvenance: [],
    source: {
      id: googleContactSourceId('google', contactId),
      ownerId: 'owner',
      scope: 'cloud',
      reference: { _tag: 'Google', connectionId: 'google', contactId, resourceNames: [] },
      anchorId: `anchor-${contactId}`,
      createdAt: 1,
      revision: 7,
      availability: 'active',
      data: { displayName: contactId, phones: [], emails: [], ...data },
      ...fields,
    },
  };
}

export function failure(reason: ContactSourceFailureReason) {
  // Matches any object with these fields, so an error's stack and the like don't matter.
  return expect.objectContaining({
    _tag: 'ContactSourceFailure',
    reason,
    message: 'Contact changes could not be saved on this device. Try again.',
  });
}
