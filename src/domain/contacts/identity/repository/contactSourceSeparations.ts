import { projectContactIdentity } from '../contactIdentityEngine';
import type { ContactIdentitySourceRecord } from '../records/identityState';
import type { ContactConnection, ContactSourceDocument } from './contactSourceDocument';
import { belongsTo } from './contactConnections';

/** An open separation, and what the owner may do about it. */
export interface ContactSourceSeparationView {
  separationId: string;
  /** The sources of each side, without those that are gone. */
  left: string[];
  right: string[];
  /** Every source concerned can be seen, so linking again is an informed choice. */
  canRelink: boolean;
  canUndo: boolean;
}

/**
 * How far a source can be seen: `hidden` sources lie outside what the owner let the app see,
 * `blocked` ones can't be judged at all, `removed` ones are gone and hold nobody up.
 */
type Visibility = 'visible' | 'removed' | 'hidden' | 'blocked';

export function projectContactSourceSeparations(
  document: ContactSourceDocument,
): ContactSourceSeparationView[] {
  const { identity, connections } = document;
  const open = identity.separations.filter((separation) => !separation.cleared);
  if (open.length === 0) return [];

  const { people } = projectContactIdentity(
    { ownerId: identity.ownerId, scope: 'local' },
    identity,
  );
  const personOf = new Map(
    people.flatMap((person) => person.sourceIds.map((id) => [id, person.sourceIds])),
  );
  const visibility = new Map(
    identity.sources.map((source) => [
      source.id,
      visibilityOf(source, connections, personOf.has(source.id)),
    ]),
  );
  return open.map(({ id, left, right }) => {
    const concerned = [...left, ...right]
      .flatMap((source) => [source, ...(personOf.get(source) ?? [])])
      .map((source) => visibility.get(source));
    const isThere = (source: string) => visibility.get(source) !== 'removed';
    return {
      separationId: id,
      left: left.filter(isThere),
      right: right.filter(isThere),
      canRelink: concerned.every((seen) => seen === 'visible' || seen === 'removed'),
      canUndo: concerned.every((seen) => seen !== undefined && seen !== 'blocked'),
    };
  });
}

function visibilityOf(
  source: ContactIdentitySourceRecord,
  connections: readonly ContactConnection[],
  isPerson: boolean,
): Visibility {
  if (source.reference._tag === 'Device') {
    const connection = connections.find((candidate) => belongsTo(source.reference, candidate));
    if (!connection || !isReadableConnection(connection)) return 'blocked';
    if (isHidden(source, connection)) return 'hidden';
  }
  if (source.availability !== 'active') return 'removed';
  return isPerson ? 'visible' : 'blocked';
}

export function isReadableConnection({ permission, status }: ContactConnection): boolean {
  return permission !== 'unavailable' && status !== 'revoking' && status !== 'revoked';
}

function isHidden(source: ContactIdentitySourceRecord, connection: ContactConnection): boolean {
  const { id, availability } = source;
  if (availability === 'deleted') return false;
  const { permission, visibleSourceIds, checkpoint } = connection;
  const isOutsideSelection =
    permission === 'limited' &&
    (availability !== 'active' || visibleSourceIds?.includes(id) === false);
  return isOutsideSelection || (availability === 'unavailable' && checkpoint === undefined);
}
