/*
 * Imports run in two steps, each returning a new document. beginImport stores a connection with a
 * raised generation, and commitImport takes a snapshot in if its token still matches that
 * generation. The commit turns entries into source records, ingests what changed or went missing,
 * and then derives labels, reviews and the connection from the resulting identity state. That
 * order matters, because the later parts look sources up in the ingested state.
 */
import { madeUnavailable } from '../records/absentSource';
import type { ContactIdentitySourceRecord } from '../records/identityState';
import { referenceKey } from '../records/sourceReference';
import { belongsTo } from './contactConnections';
import type { ContactConnection, ContactSourceDocument } from './contactSourceDocument';
import type {
  ContactImportPermission,
  ContactImportToken,
  DeviceContactSnapshot,
} from './deviceContactSnapshot';
import { type ChangeIdentity, ingestRecords } from './identityCommands';
import { migrateContactReviews } from './migrateContactReviews';
import { prepareSource, type SourceMaker } from './prepareSource';
import { refuse } from './refuse';

/** Readies a connection for an import, which makes every earlier import on it outdated. */
export function beginImport(
  document: ContactSourceDocument,
  { id, deviceId, platform }: Pick<ContactConnection, 'id' | 'deviceId' | 'platform'>,
  permission: ContactImportPermission,
): { document: ContactSourceDocument; connection: ContactConnection } {
  const stored = document.connections.find((connection) => connection.id === id);
  const others = document.connections.filter((connection) => connection !== stored);
  const isDevice = (connection: ContactConnection) =>
    connection.deviceId === deviceId && connection.platform === platform;
  // An id stays with the device it was first stored for, and a device has one connection, so a
  // mismatch either way is refused.
  if ((stored && !isDevice(stored)) || others.some(isDevice)) refuse('InvalidSnapshot');

  // Without a stored connection this is true as well, so a first import starts with no checkpoint
  // and asks for a refresh.
  const isChanged = stored?.permission !== permission;
  const visibleSourceIds = isChanged ? [] : stored.visibleSourceIds;
  const connection: ContactConnection = {
    id,
    deviceId,
    platform,
    generation: (stored?.generation ?? 0) + 1,
    permission,
    status: 'active',
    checkpoint: isChanged ? undefined : stored.checkpoint,
    visibleSourceIds: permission === 'limited' ? visibleSourceIds : undefined,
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

/** What the address book held, by the keys of the references. */
type ReadRecords = ReadonlyMap<string, ContactIdentitySourceRecord>;

/** Takes an address book in. What a whole read no longer holds becomes unavailable. */
export function commitImport(
  document: ContactSourceDocument,
  token: ContactImportToken,
  snapshot: DeviceContactSnapshot,
  { change, ...maker }: SourceMaker & { change: ChangeIdentity },
): ContactSourceDocument {
  const connection = document.connections.find(({ id }) => id === token.id);
  // The generation must match exactly: once a second beginImport raises 4 to 5, a token holding 4
  // is stale. A permission that changed since the start is refused too.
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
    const record = prepareSource(entry, stored.get(key), maker);
    // Two entries with the same reference would overwrite each other in the map, so a duplicate
    // rejects the whole snapshot.
    if (read.has(key) || !belongsTo(record.reference, connection)) refuse('InvalidSnapshot');
    read.set(key, record);
    if (sourceLabel !== undefined) labels.set(record.id, sourceLabel);
  }

  // prepareSource raises the revision when data differs, so equal revisions mean nothing to
  // ingest. A new contact has no stored revision and counts as changed.
  const changed = [...read]
    .filter(([key, record]) => record.revision !== stored.get(key)?.revision)
    .map(([, record]) => record);
  // A truncated read can't tell a removed contact from one it didn't reach, so nothing goes
  // missing then. Sources of other connections are left alone.
  const missing = [...stored]
    .filter(([key, source]) => !read.has(key) && belongsTo(source.reference, connection))
    .map(([, source]) => source)
    .filter((source) => source.availability === 'active' && !snapshot.truncated);
  const records = [...changed, ...missing.map(madeUnavailable)];
  const identity = ingestRecords(document.identity, records, change);

  // Taken after the ingest, so labels of sources that just became unavailable are dropped.
  const active = identity.sources.filter((source) => source.availability === 'active');
  const activeIds = new Set(active.map((source) => source.id));
  const committed = committedConnection(connection, snapshot, active, read);
  return {
    ...document,
    identity: migrateContactReviews(identity, snapshot.reviews ?? []),
    sourceLabels: [...labels]
      .filter(([sourceId]) => activeIds.has(sourceId))
      .map(([sourceId, label]) => ({ sourceId, label })),
    deviceBaseline: document.deviceBaseline || !snapshot.truncated,
    needsRefresh: snapshot.truncated,
    connections: document.connections.map((other) => (other === connection ? committed : other)),
  };
}

/** Under limited permission, what was read is what can be seen. A broken-off read only adds to it. */
function committedConnection(
  connection: ContactConnection,
  { truncated, checkpoint }: DeviceContactSnapshot,
  active: readonly ContactIdentitySourceRecord[],
  read: ReadRecords,
): ContactConnection {
  // With 's1' visible before and 's2' read now, a truncated read gives both, a whole one just
  // 's2'.
  const before = truncated ? (connection.visibleSourceIds ?? []) : [];
  const seen = active
    .filter(
      ({ reference }) => belongsTo(reference, connection) && read.has(referenceKey(reference)),
    )
    .map((source) => source.id);
  // A truncated read keeps the old checkpoint, since the new one would cover contacts that were
  // not taken in.
  return {
    ...connection,
    checkpoint: truncated ? connection.checkpoint : checkpoint,
    visibleSourceIds:
      connection.permission === 'limited' ? [...new Set([...before, ...seen])] : undefined,
  };
}
