/*
 * Ties device sources to the connection they came through, and withdraws that connection's access
 * in two steps. beginRevocation marks the connection as revoking, and repairContactSources later
 * purges its sources and marks it revoked. Because the mark is part of the document, a stop
 * between the steps loses nothing once the document is stored.
 */
import { madeUnavailable } from '../records/absentSource';
import type { ContactIdentitySourceReference } from '../records/sourceReference';
import type { ContactConnection, ContactSourceDocument } from './contactSourceDocument';
import { type ChangeIdentity, ingestRecords } from './identityCommands';

export function belongsTo(
  reference: ContactIdentitySourceReference,
  connection: Pick<ContactConnection, 'id' | 'deviceId' | 'platform'>,
): boolean {
  // The device's own id is accepted as well, because older records hold it in place of the
  // connection's.
  return (
    reference._tag === 'Device' &&
    reference.platform === connection.platform &&
    (reference.deviceId === connection.id || reference.deviceId === connection.deviceId)
  );
}

/** Forgets what the sources of a connection hold, and their labels. */
export function purge(
  document: ContactSourceDocument,
  connection: ContactConnection,
  change: ChangeIdentity,
): ContactSourceDocument {
  const sources = document.identity.sources.filter((source) =>
    belongsTo(source.reference, connection),
  );
  const active = sources.filter((source) => source.availability === 'active');
  // Labels go for every source of the connection, also for those that were unavailable before.
  const ids = new Set(sources.map((source) => source.id));
  return {
    ...document,
    identity: ingestRecords(document.identity, active.map(madeUnavailable), change),
    sourceLabels: document.sourceLabels.filter((label) => !ids.has(label.sourceId)),
  };
}

/** Notes that access is withdrawn, so that what is begun will be finished whatever happens. */
export function beginRevocation(
  document: ContactSourceDocument,
  connectionId: string,
): ContactSourceDocument {
  // The higher generation makes imports that began earlier stale.
  return {
    ...document,
    deviceBaseline: true,
    connections: document.connections.map((connection) =>
      connection.id === connectionId
        ? { ...connection, generation: connection.generation + 1, status: 'revoking' }
        : connection,
    ),
  };
}

/** Finishes every revocation that was begun, here or before the app was stopped. */
export function repairContactSources(
  document: ContactSourceDocument,
  revoked: ReadonlySet<string>,
  purgeConnection: (
    document: ContactSourceDocument,
    connection: ContactConnection,
  ) => ContactSourceDocument,
): ContactSourceDocument {
  // Given revoked ids count even if the document doesn't say revoking; what is already revoked
  // isn't purged again. With nothing to finish, the document itself is returned.
  return document.connections
    .filter(({ id, status }) => status === 'revoking' || (revoked.has(id) && status !== 'revoked'))
    .reduce((repaired, connection) => {
      const { checkpoint: _, ...kept } = connection;
      // The connections are taken from before the purge, so that the comparison by object below
      // still finds this one.
      return {
        ...purgeConnection(repaired, connection),
        deviceBaseline: true,
        connections: repaired.connections.map((other) =>
          other === connection ? { ...kept, permission: 'unavailable', status: 'revoked' } : other,
        ),
      };
    }, document);
}
