import { randomUUID } from 'expo-crypto';
import {
  openContactSourceStorage,
  readMatchReviewAnswers,
  workspaceCacheStore,
  type ContactsPermission,
} from '@/data';
import {
  createContactSourceRepository,
  type ContactSourceDocument,
  type ContactSourceStorage,
} from '@/domain';
import { importDeviceContacts, type DeviceConnection, type ImportOptions } from './deviceImport';
import { createContactSeparationCommands } from './separationCommands';

export const CONTACTS_STILL_OPENING = 'Contacts are still opening on this device. Try again.';

type StoreInput = {
  ownerId: string;
  storage: ContactSourceStorage;
  /** Empty until the phone has learnt it. */
  deviceId: string;
  platform: DeviceConnection['platform'];
  newId(): string;
  now(): number;
  /** Those in which saved numbers are read, as they are now. */
  countries(): readonly string[];
  /** The possible matches that the owner has answered. */
  readReviews(): Promise<readonly string[]>;
};

export type DeviceContactStore = ReturnType<typeof createDeviceContactRepository>;

export function openDeviceContactSources(
  ownerId: string,
  workspaceIdentity: string,
  deviceId: string,
  countries: StoreInput['countries'],
): DeviceContactStore {
  return createDeviceContactRepository({
    ownerId,
    storage: openContactSourceStorage(workspaceIdentity),
    deviceId,
    platform: 'android',
    newId: randomUUID,
    now: Date.now,
    countries,
    readReviews: () => readMatchReviewAnswers(workspaceCacheStore, workspaceIdentity),
  });
}

/** An account's contact sources as this device works on them. It holds no copy of the document. */
export function createDeviceContactRepository(input: StoreInput) {
  const { deviceId, platform, readReviews, now } = input;
  const repository = createContactSourceRepository(input);
  let opening: Promise<ContactSourceDocument> | undefined;
  let importing: ReturnType<typeof importDeviceContacts> | undefined;
  let connection: DeviceConnection | undefined;

  async function connect(): Promise<ContactSourceDocument> {
    if (!deviceId) return repository.read();
    const opened = await repository.openDevice({ deviceId, platform }, await readReviews());
    connection = { id: opened.connection.id, deviceId, platform };
    return opened.document;
  }

  /** Gives the document as it was at the first opening, so later callers only wait for it. */
  function open(): Promise<ContactSourceDocument> {
    opening ??= connect().catch((failure: unknown) => {
      opening = undefined;
      throw failure;
    });
    return opening;
  }

  function requireConnection(): DeviceConnection {
    if (!connection) throw new Error(CONTACTS_STILL_OPENING);
    return connection;
  }

  return {
    repository,
    open,
    get connection() {
      return requireConnection();
    },

    /** Whoever asks while an import runs gets that one. */
    import(permission: ContactsPermission, options: ImportOptions) {
      importing ??= open()
        .then(() => {
          const device = { repository, connection: requireConnection(), readReviews, now };
          return importDeviceContacts(device, permission, options);
        })
        .finally(() => {
          importing = undefined;
        });
      return importing;
    },

    ...createContactSeparationCommands(repository, open),
  };
}
