/*
 * Merges a platform's earlier connections into a single one and carries their data along. The
 * identity is folded first, because its aliases then tell which source ids were replaced; labels
 * and visible ids are rewritten through them. Connections of other platforms pass through
 * unchanged.
 */
import type { ContactIdentityState } from '../records/identityState';
import type { ContactConnection, ContactSourceDocument } from './contactSourceDocument';
import { foldContactDeviceIdentity } from './foldContactDeviceIdentity';
import { identityChanger } from './identityCommands';

export type ContactDevice = Pick<ContactConnection, 'deviceId' | 'platform'>;

/**
 * Gives a device the document's one connection for its platform. Sources and labels of earlier
 * connections move to it.
 */
export function migrateContactConnection(
  document: ContactSourceDocument,
  device: ContactDevice,
  newId: () => string,
): { connection: ContactConnection; document: ContactSourceDocument } {
  // A stored id is used again, so repeated runs move sources to the same connection.
  const connectionId = document.connectionId ?? newId();
  const earlier = document.connections.filter(({ platform }) => platform === device.platform);
  const others = document.connections.filter(({ platform }) => platform !== device.platform);

  const identity = moveIdentity(document.identity, device, connectionId, earlier, newId);
  const canonicalIds = new Map(
    identity.sourceAliases.map((alias) => [alias.aliasId, alias.sourceId]),
  );
  const canonical = (id: string) => canonicalIds.get(id) ?? id;
  const connection = nextConnection(connectionId, device, earlier, canonical);
  // When two labels end up on one source, the later entry in the list wins.
  const labels = new Map(
    document.sourceLabels.map(({ sourceId, label }) => [canonical(sourceId), label]),
  );
  return {
    connection,
    document: {
      ...document,
      connectionId,
      identity,
      sourceLabels: [...labels].map(([sourceId, label]) => ({ sourceId, label })),
      connections: [...others, connection],
    },
  };
}

function moveIdentity(
  identity: ContactIdentityState,
  { platform }: ContactDevice,
  connectionId: string,
  earlier: readonly ContactConnection[],
  newId: () => string,
): ContactIdentityState {
  // Keyed by both ids because a source's deviceId may hold either: a fold writes the connection's
  // id into that field.
  const recency = new Map(
    earlier.flatMap(({ id, deviceId, checkpoint }) => {
      // A missing or non-numeric checkpoint counts as 0, so such a connection ranks as read before
      // those with a positive one.
      const readAt = Number(checkpoint) || 0;
      return [[id, readAt] as const, [deviceId, readAt] as const];
    }),
  );
  const folded = foldContactDeviceIdentity(identity, { platform, connectionId, recency });
  const isMoved = identity.sources.some(
    ({ reference }) =>
      reference._tag === 'Device' &&
      reference.platform === platform &&
      reference.deviceId !== connectionId,
  );
  // If no source moved, the fold returned the state it was given, and no Recompute command is
  // needed.
  if (!isMoved && folded.sources.length === identity.sources.length) return folded;
  const change = identityChanger({ ownerId: identity.ownerId, scope: 'local' }, newId);
  return change(folded, { _tag: 'Recompute' }).state;
}

function nextConnection(
  id: string,
  { deviceId, platform }: ContactDevice,
  earlier: readonly ContactConnection[],
  canonical: (sourceId: string) => string,
): ContactConnection {
  // beginImport appends its connection, so the last one is the latest begun. The generation
  // instead exceeds the highest of them all, which makes tokens of earlier imports stale.
  const last = earlier.at(-1);
  const permission = last?.permission ?? 'unavailable';
  return {
    id,
    deviceId,
    platform,
    generation: Math.max(0, ...earlier.map((connection) => connection.generation)) + 1,
    permission,
    status: last?.status ?? (permission === 'unavailable' ? 'idle' : 'active'),
    checkpoint: last?.checkpoint,
    visibleSourceIds: last?.visibleSourceIds?.map(canonical),
  };
}
