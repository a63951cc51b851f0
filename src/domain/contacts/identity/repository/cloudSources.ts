/*
 * Keeps a document's cloud contacts in step with the service. A whole read goes through
 * reconcileCloudSources: it is refused or left aside as a whole, or else its sources become local
 * records, active cloud sources that it lacks become unavailable, and its separations are merged
 * in last. When no read has come for more than a day, expireCloudSources blanks the Google
 * contacts instead. Both work on documents without altering them and pass identity changes through
 * the given change function. Revisions are counted on this device, so they rise when a contact
 * differs and not when the service says so.
 */
import { dayMs } from '../../../base/days';
import { sameData } from '../../../base/sameData';
import { madeUnavailable } from '../records/absentSource';
import type { GoogleContactSource } from '../records/cloudContacts';
import type {
  ContactIdentitySeparation,
  ContactIdentitySourceRecord,
  ContactIdentityState,
} from '../records/identityState';
import { googleContactSourceId, manualContactSourceId } from '../records/sourceReference';
import type { ContactSourceDocument } from './contactSourceDocument';
import { refuse } from './refuse';
import { type ChangeIdentity, ingestRecords } from './identityCommands';

const CLOUD_SOURCE_LIFE_MS = dayMs;

/** Makes Google contacts unavailable that nobody could compare with the service for a day. */
export function expireCloudSources(
  document: ContactSourceDocument,
  now: number,
  change: ChangeIdentity,
): ContactSourceDocument {
  // The cloud revision is left out of what is kept, since the expired document no longer holds the
  // contacts of that revision.
  const { cloudSyncedAt, cloudRevision: _, ...kept } = document;
  if (cloudSyncedAt === undefined || now - cloudSyncedAt <= CLOUD_SOURCE_LIFE_MS) return document;
  // Contacts that are already unavailable are passed over, so a second call changes nothing.
  // Manual contacts don't expire.
  const stale = document.identity.sources.filter(
    ({ reference, availability }) => reference._tag === 'Google' && availability === 'active',
  );
  if (stale.length === 0) return document;
  const ids = new Set(stale.map((source) => source.id));
  return {
    ...kept,
    cloudSyncedAt,
    identity: ingestRecords(document.identity, stale.map(madeUnavailable), change),
    sourceLabels: document.sourceLabels.filter((label) => !ids.has(label.sourceId)),
  };
}

/** All cloud contacts as the service has them. */
export interface CloudContacts {
  sources: readonly GoogleContactSource[];
  separations: readonly ContactIdentitySeparation[];
  revision: number;
}

/**
 * Takes a whole read of the cloud contacts in. While a decision of this device is still on its way to
 * the service, the read can't know it and is left aside.
 */
export function reconcileCloudSources(
  document: ContactSourceDocument,
  cloud: CloudContacts,
  now: number,
  change: ChangeIdentity,
): ContactSourceDocument {
  if (document.cloudOutbox?.length) return document;
  const { ownerId, sources } = document.identity;
  // Checked before anything is derived, so that one bad source refuses the read and leaves the
  // document as it was.
  if (!cloud.sources.every(({ source }) => isCanonical(source, ownerId))) {
    refuse('InvalidSnapshot');
  }

  const stored = new Map(sources.map((source) => [source.id, source]));
  const delivered = new Set(cloud.sources.map(({ source }) => source.id));
  const records = cloud.sources.map(({ source }) => localRecord(source, stored.get(source.id)));
  // Device contacts never come with a cloud read, so their absence from it means nothing. Sources
  // already unavailable are skipped, or their revision would rise with every read.
  const missing = sources.filter(
    ({ id, reference, availability }) =>
      reference._tag !== 'Device' && availability === 'active' && !delivered.has(id),
  );
  // Comparing revisions is enough, because localRecord raises one whenever anything differs. A new
  // source has no stored revision, so it passes as changed.
  const changed = [...records, ...missing.map(madeUnavailable)].filter(
    (record) => record.revision !== stored.get(record.id)?.revision,
  );
  // The sources go in first: a separation is accepted just when the identity knows every source it
  // names, and this read may bring those.
  const identity = mergeSeparations(
    ingestRecords(document.identity, changed, change),
    cloud.separations,
    change,
  );

  const deviceSources = new Set(
    identity.sources
      .filter((source) => source.reference._tag === 'Device')
      .map((source) => source.id),
  );
  return {
    ...document,
    identity,
    sourceLabels: [
      ...document.sourceLabels.filter((label) => deviceSources.has(label.sourceId)),
      ...cloud.sources
        .filter(({ source }) => source.availability === 'active')
        .map(({ source, label }) => ({ sourceId: source.id, label })),
    ],
    cloudRevision: cloud.revision,
    cloudSyncedAt: now,
  };
}

function isCanonical(
  { id, ownerId, reference }: ContactIdentitySourceRecord,
  owner: string,
): boolean {
  // The id must follow from the reference, so that one contact can't come in under two ids.
  // Connection "google" and contact "ann" give google:["google","ann"].
  if (ownerId !== owner || reference._tag === 'Device') return false;
  return reference._tag === 'Google'
    ? id === googleContactSourceId(reference.connectionId, reference.contactId)
    : id === manualContactSourceId(reference.contactId);
}

/** A cloud source as this device keeps it: with revisions of its own, and its first anchor and time. */
function localRecord(
  source: ContactIdentitySourceRecord,
  stored: ContactIdentitySourceRecord | undefined,
): ContactIdentitySourceRecord {
  // The service's revision is dropped. A new source starts from 0 and is stored with 1; a stored
  // one at 1 that differs gets 2.
  const { anchorId, createdAt, revision } = stored ?? { ...source, revision: 0 };
  const record = { ...source, scope: 'local' as const, anchorId, createdAt, revision };
  // The record carries the stored revision, anchor and time here, so a difference in those can't
  // count as a change.
  return stored && sameData(record, stored) ? stored : { ...record, revision: revision + 1 };
}

function mergeSeparations(
  identity: ContactIdentityState,
  incoming: readonly ContactIdentitySeparation[],
  change: ChangeIdentity,
): ContactIdentityState {
  const sourceIds = new Set(identity.sources.map((source) => source.id));
  // A map keeps the place of an id that is set again, so a replaced separation stays where it was
  // and new ones go to the end. Those that the read doesn't mention stay.
  const merged = new Map(identity.separations.map((separation) => [separation.id, separation]));
  for (const separation of incoming) {
    const known = merged.get(separation.id);
    // Phone and service each date it by revisions of their own: another date is no news.
    if (sameData(known, { ...separation, createdAt: known?.createdAt })) continue;
    if ([...separation.left, ...separation.right].every((id) => sourceIds.has(id))) {
      merged.set(separation.id, separation);
    }
  }
  const separations = [...merged.values()];
  // Returning the same object spares a recomputation and a new identity revision when nothing is
  // new.
  if (sameData(separations, identity.separations)) return identity;
  return change({ ...identity, separations }, { _tag: 'Recompute' }).state;
}
