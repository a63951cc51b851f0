import type { GoogleContactSource } from '../records/cloudContacts';
import { ContactIdentityFailure } from '../records/identityFailure';
import type {
  ContactIdentityContext,
  ContactIdentitySeparation,
  ContactIdentitySourceRecord,
} from '../records/identityState';
import { expireCloudSources, reconcileCloudSources } from './cloudSources';
import { beginRevocation, purge, repairContactSources } from './contactConnections';
import type { ContactConnection, ContactSourceDocument } from './contactSourceDocument';
import { ContactSourceFailure } from './contactSourceFailure';
import { refuse } from './refuse';
import type {
  ContactImportPermission,
  ContactImportToken,
  DeviceContactSnapshot,
} from './deviceContactSnapshot';
import { beginImport, commitImport } from './deviceImport';
import { type IdentityChange, identityChanger } from './identityCommands';
import { type ContactDevice, migrateContactConnection } from './migrateContactConnection';
import { migrateContactReviews } from './migrateContactReviews';
import { type ContactSourceCommandResult, runCommand, undoSeparation } from './separationCommands';
import {
  closeDocument,
  type OpenDocument,
  openDocument,
  type StoredContactSources,
} from './storedDocument';
import { numberWriter, withWrittenNumbers } from './writtenNumbers';

/** Where the document's text is kept. */
export interface ContactSourceStorage {
  /**
   * Reads the text, hands it to `change` once and stores what that gives, in one step. When
   * `change` fails, nothing is stored. Modifications run one after another.
   */
  modify<Result>(
    change: (stored: StoredContactSources) => {
      value: string;
      /** The new text decoded, which saves the storage from doing that. */
      opened?: OpenDocument;
      result: Result;
    },
  ): Promise<Result>;
}

/**
 * The only writer of a contact-source document. Every operation fails with a `ContactSourceFailure`
 * or a `ContactIdentityFailure`. One that ends as "Closed" or "StaleGeneration" may have written.
 */
export interface ContactSourceRepository {
  /** Google contacts that weren't compared with the service for a day become unavailable. */
  read(): Promise<ContactSourceDocument>;
  /** Notes that the cloud contacts were read and hadn't changed. */
  touchCloud(): Promise<ContactSourceDocument>;
  /** Removes a decision that the service has accepted. */
  completeCloudDecision(id: string): Promise<ContactSourceDocument>;
  replaceCloudSources(
    sources: readonly GoogleContactSource[],
    separations: readonly ContactIdentitySeparation[],
    revision: number,
  ): Promise<ContactSourceDocument>;
  /** Matches people anew whose national numbers were stored before their country was known. */
  rewriteNumbers(): Promise<ContactSourceDocument>;
  close(): void;
  /** To be called once before any import, with the reviews that an older release kept. */
  openDevice(
    device: ContactDevice,
    reviews?: readonly string[],
  ): Promise<{ connection: ContactConnection; document: ContactSourceDocument }>;
  command(command: IdentityChange, expectedRevision?: number): Promise<ContactSourceCommandResult>;
  /** Undoes the separation that a command made at a revision. */
  undoSeparation(commandId: string, revision: number): Promise<ContactSourceCommandResult>;
  beginDevice(
    connection: Pick<ContactConnection, 'id' | 'deviceId' | 'platform'>,
    permission: ContactImportPermission,
  ): Promise<ContactImportToken>;
  commitDevice(
    token: ContactImportToken,
    snapshot: DeviceContactSnapshot,
  ): Promise<ContactSourceDocument>;
  /** Forgets the contacts of a connection whose access was withdrawn. */
  revokeDevice(connectionId: string): Promise<ContactSourceDocument>;
}

export function createContactSourceRepository({
  ownerId,
  storage,
  now,
  newId,
  countries,
}: {
  ownerId: string;
  storage: ContactSourceStorage;
  now: () => number;
  newId: () => string;
  /** Those in which saved numbers are read, as they are now. */
  countries: () => readonly string[];
}): ContactSourceRepository {
  const context: ContactIdentityContext = { ownerId, scope: 'local' };
  const change = identityChanger(context, newId);
  let isClosed = false;
  let revocations = 0;
  /** Connections whose revocation began here, and on which no import began since. */
  const revoked = new Set<string>();
  /** What was written last. As long as the storage still holds its text, nothing is decoded again. */
  let latest: OpenDocument | undefined;

  async function write<Result>(
    transform: (document: ContactSourceDocument) => Written<Result>,
    { repairs = true, refusesRevoked = true } = {},
  ): Promise<Result> {
    if (isClosed) refuse('Closed');
    const revocationsBefore = revocations;
    const result = await passingOn(() =>
      storage.modify((stored) => {
        const opened = latest?.value === stored.value ? latest : openDocument(context, stored);
        const repaired = repairs ? repair(opened.document) : opened.document;
        if (refusesRevoked) refuseRevoked(repaired);
        const written = transform(repaired);
        if (isClosed) refuse('Closed');
        latest = closeDocument(opened, written.document);
        return { value: latest.value, opened: latest, result: written.result };
      }),
    );
    if (isClosed) refuse('Closed');
    if (revocations !== revocationsBefore) refuse('StaleGeneration');
    return result;
  }

  function repair(document: ContactSourceDocument): ContactSourceDocument {
    return repairContactSources(document, revoked, (current, connection) =>
      purge(current, connection, change),
    );
  }

  function refuseRevoked({ connections }: ContactSourceDocument): void {
    if (connections.some(({ id, permission }) => revoked.has(id) && permission !== 'unavailable')) {
      refuse('StaleGeneration');
    }
  }

  function edit(
    transform: (document: ContactSourceDocument) => ContactSourceDocument,
    switches?: { repairs?: boolean; refusesRevoked?: boolean },
  ): Promise<ContactSourceDocument> {
    return write((before) => {
      const document = transform(before);
      return { document, result: document };
    }, switches);
  }

  /** Has the numbers of the document, and of what takes the place of some sources, stored alike. */
  function writingAlike(
    document: ContactSourceDocument,
    incoming: readonly Pick<ContactIdentitySourceRecord, 'data'>[] = [],
    isReplaced: (source: ContactIdentitySourceRecord) => boolean = () => false,
  ) {
    const kept = document.identity.sources.filter(
      (source) => source.availability === 'active' && !isReplaced(source),
    );
    const among = [...kept, ...incoming].map(({ data }) => data);
    const write = numberWriter(among, countries());
    return { write, document: withWrittenNumbers(document, write, change) };
  }

  return {
    read: () => edit((document) => expireCloudSources(document, now(), change)),

    touchCloud: () => edit((document) => ({ ...document, cloudSyncedAt: now() })),

    completeCloudDecision: (id) =>
      edit((document) => ({
        ...document,
        cloudOutbox: (document.cloudOutbox ?? []).filter((decision) => decision.id !== id),
      })),

    replaceCloudSources: (sources, separations, revision) =>
      edit((before) => {
        const delivered = sources.map(({ source }) => source);
        const { write, document } = writingAlike(before, delivered, (one) => !isDeviceSource(one));
        const written = sources.map((one) => {
          const data = write(one.source.data);
          return data === one.source.data ? one : { ...one, source: { ...one.source, data } };
        });
        const cloud = { sources: written, separations, revision };
        return reconcileCloudSources(document, cloud, now(), change);
      }),

    rewriteNumbers: () => edit((document) => writingAlike(document).document),

    close() {
      isClosed = true;
      latest = undefined;
    },

    openDevice: (device, reviews = []) =>
      write(
        (before) => {
          const { connection, document: moved } = migrateContactConnection(before, device, newId);
          const document = { ...moved, identity: migrateContactReviews(moved.identity, reviews) };
          return { document, result: { connection, document } };
        },
        { refusesRevoked: false },
      ),

    command: (command, expectedRevision) =>
      write((document) => withResult(runCommand(document, command, expectedRevision, change))),

    undoSeparation: (commandId, revision) =>
      write((document) => withResult(undoSeparation(document, commandId, revision, change))),

    async beginDevice(connection, permission) {
      let wasRevoked = false;
      try {
        return await write(
          (before) => {
            const { document, connection: begun } = beginImport(before, connection, permission);
            // Whoever writes next, even before this operation ends, must not purge it again.
            wasRevoked = revoked.delete(connection.id);
            return { document, result: { id: begun.id, ownerId, generation: begun.generation } };
          },
          { refusesRevoked: false },
        );
      } catch (error) {
        if (wasRevoked) revoked.add(connection.id);
        throw error;
      }
    },

    commitDevice: (token, snapshot) =>
      edit((before) => {
        const { write, document } = writingAlike(before, snapshot.records, isDeviceSource);
        const records = snapshot.records.map((one) => ({ ...one, data: write(one.data) }));
        const maker = { ownerId, now, newId, change };
        return commitImport(document, token, { ...snapshot, records }, maker);
      }),

    async revokeDevice(connectionId) {
      revocations += 1;
      revoked.add(connectionId);
      // Marked first, so that the next repair finishes the job if this one is cut short.
      await edit((document) => beginRevocation(document, connectionId), {
        repairs: false,
        refusesRevoked: false,
      });
      return edit((document) => document, { refusesRevoked: false });
    },
  };
}

const isDeviceSource = ({ reference }: ContactIdentitySourceRecord) => reference._tag === 'Device';

interface Written<Result> {
  document: ContactSourceDocument;
  result: Result;
}

function withResult<Result extends { document: ContactSourceDocument }>(
  result: Result,
): Written<Result> {
  return { document: result.document, result };
}

/** Lets the two known failures through. Any other is the storage's. */
async function passingOn<Result>(step: () => Promise<Result>): Promise<Result> {
  try {
    return await step();
  } catch (error) {
    if (error instanceof ContactSourceFailure || error instanceof ContactIdentityFailure) {
      throw error;
    }
    return refuse('StorageUnavailable');
  }
}
