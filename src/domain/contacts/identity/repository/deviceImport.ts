import { decodeExact } from '../../../base/record';
import { sameData } from '../../../base/sameData';
import { madeUnavailable } from '../records/absentSource';
import { ContactIdentitySourceRecord } from '../records/identityState';
import {
  type ContactIdentitySourceReference,
  googleContactSourceId,
  manualContactSourceId,
  referenceKey,
} from '../records/sourceReference';
import { belongsTo } from './contactConnections';
import type { ContactConnection, ContactSourceDocument } from './contactSourceDocument';
import { refuse } from './refuse';
import type {
  ContactImportPermission,
  ContactImportToken,
  ContactSnapshotEntry,
  DeviceContactSnapshot,
} from './deviceContactSnapshot';
import { type ChangeIdentity, ingestRecords } from './identityCommands';
import { migrateContactReviews } from './migrateContactReviews';

/** What new source records are made of. */
export interface SourceMaker {
  ownerId: string;
  now: () => number;
  newId: () => string;
}

export function beginImport(
  document: ContactSourceDocument,
  { id, deviceId, platform }: Pick<ContactConnection, 'id' | 'deviceId' | 'platform'>,
  permission: ContactImportPermission,
): { document: ContactSourceDocument; connection: ContactConnection } {
  const stored = document.connections.find((connection) => connection.id === id);
  const others = document.connections.filter((connection) => connection !== stored);
  const isDevice = (connection: ContactConnection) =>
    connection.deviceId === deviceId && connection.platform === platform;
  if ((stored && !isDevice(stored)) || others.some(isDevice)) refuse('InvalidSnapshot');

  const isChanged = stored?.permission !== permission;
  const connection: ContactConnection = {
    id,
    deviceId,
    platform,
    generation: (stored?.generation ?? 0) + 1,
    permission,
    status: 'active',
    checkpoint: isChanged ? undefined : stored.checkpoint,
    visibleSourceIds:
      permission === 'limited' ? (isChanged ? [] : stored.visibleSourceIds) : undefined,
  };
  return {
    connection,
    document: {
      ...document,
      needsRefresh: document.needsRefresh === true || isChanged,
      connections: [...others, connection],
    },
  };
}

export function commitImport(
  document: ContactSourceDocument,
  token: ContactImportToken,
  snapshot: DeviceContactSnapshot,
  maker: SourceMaker,
  change: ChangeIdentity,
): ContactSourceDocument {
  const connection = document.connections.find(({ id }) => id === token.id);
  const isCurrent =
    token.ownerId === maker.ownerId &&
    connection?.generation === token.generation &&
    connection.permission === snapshot.permission;
  if (!isCurrent) return refuse('StaleGeneration');

  const stored = new Map(
    document.identity.sources.map((source) => [referenceKey(source.reference), source]),
  );
  const labels = new Map(document.sourceLabels.map(({ sourceId, label }) => [sourceId, label]));
  const read = new Map<string, ContactIdentitySourceRecord>();
  for (const { sourceLabel, ...entry } of snapshot.records) {
    const key = referenceKey(entry.reference);
    if (read.has(key)) refuse('InvalidSnapshot');
    const record = prepareSource(entry, stored.get(key), maker);
    if (!belongsTo(record.reference, connection)) refuse('InvalidSnapshot');
    read.set(key, record);
    if (sourceLabel !== undefined) labels.set(record.id, sourceLabel);
  }

  const isComplete = !snapshot.truncated;
  const missing = [...stored]
    .filter(
      ([key, source]) =>
        isComplete &&
        source.availability === 'active' &&
        belongsTo(source.reference, connection) &&
        !read.has(key),
    )
    .map(([, source]) => madeUnavailable(source));
  const changed = [...read].filter(
    ([key, record]) => record.revision !== stored.get(key)?.revision,
  );
  const identity = ingestRecords(
    document.identity,
    [...changed.map(([, record]) => record), ...missing],
    change,
  );

  const active = identity.sources.filter((source) => source.availability === 'active');
  const activeIds = new Set(active.map((source) => source.id));
  const visible = active.filter(
    ({ reference }) => belongsTo(reference, connection) && read.has(referenceKey(reference)),
  );
  const committed: ContactConnection = {
    ...connection,
    checkpoint: isComplete ? snapshot.checkpoint : connection.checkpoint,
    visibleSourceIds:
      connection.permission === 'limited'
        ? [
            ...new Set([
              ...(isComplete ? [] : (connection.visibleSourceIds ?? [])),
              ...visible.map((source) => source.id),
            ]),
          ]
        : undefined,
  };
  return {
    ...document,
    identity: migrateContactReviews(identity, snapshot.reviews ?? []),
    sourceLabels: [...labels]
      .filter(([sourceId]) => activeIds.has(sourceId))
      .map(([sourceId, label]) => ({ sourceId, label })),
    deviceBaseline: document.deviceBaseline || isComplete,
    needsRefresh: snapshot.truncated,
    connections: document.connections.map((other) => (other === connection ? committed : other)),
  };
}

/** The source record of an entry: the next revision of the stored one, or the first of a new one. */
export function prepareSource(
  entry: Omit<ContactSnapshotEntry, 'sourceLabel'>,
  stored: ContactIdentitySourceRecord | undefined,
  { ownerId, now, newId }: SourceMaker,
): ContactIdentitySourceRecord {
  const { reference } = entry;
  const { id, anchorId, createdAt, revision } = stored ?? {
    id: newSourceId(reference, newId),
    anchorId: reference._tag === 'Manual' ? reference.contactId : newId(),
    createdAt: now(),
    revision: 0,
  };
  const record = decodeExact(ContactIdentitySourceRecord, {
    id,
    anchorId,
    createdAt,
    revision,
    ownerId,
    scope: 'local',
    availability: 'active',
    ...entry,
  });
  if (!record) return refuse('InvalidSnapshot');
  return stored && sameData(record, stored) ? record : { ...record, revision: record.revision + 1 };
}

function newSourceId(reference: ContactIdentitySourceReference, newId: () => string): string {
  switch (reference._tag) {
    case 'Google':
      return googleContactSourceId(reference.connectionId, reference.contactId);
    case 'Manual':
      return manualContactSourceId(reference.contactId);
    case 'Device':
      return newId();
  }
}
