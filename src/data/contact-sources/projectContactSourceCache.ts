/*
 * Works out which people a contact source document stands for at this moment, and gives them as
 * contacts, records, source links and separations. Sources are first filtered by whether they may
 * be used, then the rest are blanked so that they cannot join people, and only then are people
 * formed. Separations come last because they are expressed in the contacts that resulted. The
 * outcome is remembered for each document object, so a document must be replaced and not changed
 * in place.
 */
import {
  belongsToConnection,
  type ContactIdentitySourceRecord,
  type ContactIdentityState,
  type ContactRecord,
  type ContactSourceDocument,
  dayMs,
  isReadableConnection,
  projectContactIdentity,
  projectContactSourceSeparations,
  type OwnerContactReplica,
} from '@/domain';
import { deviceContactsFromNative } from './deviceContactsFromNative';
import {
  type ContactSourceLink,
  type LinkedSource,
  nativeId,
  projectPeopleSources,
} from './projectPeopleSources';

/**
 * A sync exactly this old still counts; one millisecond more and its sources are left out.
 */
const CLOUD_TRUSTED_MS = dayMs;

/** Contacts that the owner has separated and may link again. */
export type SeparatedSources = {
  separationId: string;
  /**
   * The identity revision of the document from which this was projected.
   */
  expectedRevision: number;
  contactIds: string[];
  left: LinkedSource[];
  right: LinkedSource[];
};

export type ContactSourceProjection = {
  deviceContacts: OwnerContactReplica[];
  sourceContacts: ContactRecord[];
  /** Of the sources that may be used. */
  nativeContactIds: string[];
  /** Of all sources. */
  knownContactIds: string[];
  /** Of the service's own contacts. */
  cloudContactIds: string[];
  linkedSources: ContactSourceLink[];
  separatedSources: SeparatedSources[];
  /** Contacts that are not to be suggested as one person. */
  blockedReviews: { left: string[]; right: string[] }[];
};

/** Whoever stores a document and whoever shows it ask for the same. */
const projections = new WeakMap<
  ContactSourceDocument,
  { trustsCloud: boolean; projection: ContactSourceProjection }
>();

/** The contacts that a document stands for now, without the sources that the app may not use. */
export function projectContactSourceCache(
  document: ContactSourceDocument,
): ContactSourceProjection {
  const { cloudSyncedAt } = document;
  // A document that was never synced counts as trusted, as there is no sync that could be too old.
  const trustsCloud = cloudSyncedAt === undefined || Date.now() - cloudSyncedAt <= CLOUD_TRUSTED_MS;
  const known = projections.get(document);
  // The same document can give another result once its sync is over a day old, so the remembered
  // projection holds only while the trust is unchanged. Callers share the returned object and must
  // not alter it.
  if (known?.trustsCloud === trustsCloud) return known.projection;
  const projection = project(document, trustsCloud);
  projections.set(document, { trustsCloud, projection });
  return projection;
}

function project(document: ContactSourceDocument, trustsCloud: boolean): ContactSourceProjection {
  const { identity, sourceLabels } = document;
  const usable = identity.sources.filter(usableSourceTest(document, trustsCloud));
  const usableById = new Map(usable.map((source) => [source.id, source]));
  const { people } = projectContactIdentity(
    { ownerId: identity.ownerId, scope: 'local' },
    maskedIdentity(identity, usableById),
  );
  const labels = new Map(sourceLabels.map(({ sourceId, label }) => [sourceId, label]));
  // The contacts, records and links below come from this one list, so they keep the same order of
  // people.
  const projected = projectPeopleSources(people, usableById, labels);
  const linkedSources = projected.map(({ link }) => link);
  const separations = projectSeparations(document, linkedSources);
  return {
    deviceContacts: withDifferentPeople(
      deviceContactsFromNative(projected.map(({ contact }) => contact)),
      separations.blockedReviews,
    ),
    sourceContacts: projected.map(({ record }) => record),
    nativeContactIds: usable.map(nativeId),
    knownContactIds: identity.sources.map(nativeId),
    cloudContactIds: usable.filter(({ reference }) => reference._tag === 'Manual').map(nativeId),
    linkedSources,
    ...separations,
  };
}

/**
 * Notes on each contact the ids from which it was separated. Contacts are copied before the note
 * is added, and those without a separation are passed on as they are.
 */
function withDifferentPeople(
  contacts: OwnerContactReplica[],
  separated: ContactSourceProjection['blockedReviews'],
): OwnerContactReplica[] {
  if (separated.length === 0) return contacts;
  const others = new Map<string, string[]>();
  // Adds to what earlier separations gave. With A apart from B, and A apart from C, A gets B and
  // C, while B and C each get A.
  const tellApart = (ids: string[], fromIds: string[]) => {
    for (const id of ids) others.set(id, [...(others.get(id) ?? []), ...fromIds]);
  };
  for (const { left, right } of separated) {
    tellApart(left, right);
    tellApart(right, left);
  }
  return contacts.map((contact) => {
    const differentFrom = others.get(contact.id);
    return differentFrom ? { ...contact, differentFrom } : contact;
  });
}

function usableSourceTest({ connections }: ContactSourceDocument, trustsCloud: boolean) {
  // A connection without a list of visible sources keeps `visible` undefined, which means no
  // restriction. An empty list becomes an empty set, which hides all its sources.
  const access = connections.map((connection) => ({
    connection,
    visible: connection.visibleSourceIds && new Set(connection.visibleSourceIds),
  }));
  return ({ id, availability, reference }: ContactIdentitySourceRecord): boolean => {
    if (availability !== 'active') return false;
    // Manual sources do not depend on the age of the sync; other sources that are not from a
    // device do.
    if (reference._tag !== 'Device') return reference._tag === 'Manual' || trustsCloud;
    // The first connection to which the source belongs decides, and later ones are not asked. A
    // device source without a connection cannot be used.
    const way = access.find(({ connection }) => belongsToConnection(reference, connection));
    return !!way && isReadableConnection(way.connection) && way.visible?.has(id) !== false;
  };
}

/** A source that may not be used must not join people either. */
function maskedIdentity(
  identity: ContactIdentityState,
  usable: ReadonlyMap<string, unknown>,
): ContactIdentityState {
  // Sources that are already not active are left as they are.
  const isHidden = ({ id, availability }: ContactIdentitySourceRecord) =>
    availability === 'active' && !usable.has(id);
  if (!identity.sources.some(isHidden)) return identity;
  const sources = identity.sources.map((source): ContactIdentitySourceRecord => {
    if (!isHidden(source)) return source;
    // Without a name, numbers or addresses the source has nothing to match on. It keeps its id, so
    // references to it still find a record.
    const data = { displayName: '', phones: [], emails: [] };
    return { ...source, availability: 'unavailable', data };
  });
  return { ...identity, sources };
}

function projectSeparations(document: ContactSourceDocument, links: readonly ContactSourceLink[]) {
  // Finds the person in whom a source ended up. A source that may not be used has no link and
  // drops out of the sides below.
  const linkOf = new Map(links.flatMap((link) => link.sources.map(({ id }) => [id, link])));
  // Two sources of one side may belong to the same person, who is then counted once.
  const reached = (sourceIds: string[]) => [
    ...new Set(sourceIds.flatMap((id) => linkOf.get(id) ?? [])),
  ];
  const contactIds = (side: ContactSourceLink[]) => [
    ...new Set(side.map((link) => link.contactId)),
  ];
  const separations = projectContactSourceSeparations(document).map((separation) => ({
    ...separation,
    left: reached(separation.left),
    right: reached(separation.right),
  }));
  // Linking again is offered only where it is allowed and both sides still have a contact. The
  // blocked pairs come from all separations, so two people stay apart even when they cannot be
  // linked again.
  return {
    separatedSources: separations
      .filter(({ canRelink, left, right }) => canRelink && left.length > 0 && right.length > 0)
      .map(({ separationId, left, right }) => ({
        separationId,
        expectedRevision: document.identity.revision,
        contactIds: contactIds([...left, ...right]),
        left: left.flatMap(({ sources }) => sources),
        right: right.flatMap(({ sources }) => sources),
      })),
    blockedReviews: separations.map(({ left, right }) => ({
      left: contactIds(left),
      right: contactIds(right),
    })),
  };
}
