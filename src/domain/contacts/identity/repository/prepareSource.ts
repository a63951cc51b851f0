/*
 * Builds the source record for a snapshot entry, on top of the stored record if there is one. The
 * identity fields carry over, the entry supplies the content, and the decoded result decides
 * whether the revision rises.
 */
import { decodeExact } from '../../../base/record';
import { sameData } from '../../../base/sameData';
import { ContactIdentitySourceRecord } from '../records/identityState';
import {
  type ContactIdentitySourceReference,
  googleContactSourceId,
  manualContactSourceId,
} from '../records/sourceReference';
import type { ContactSnapshotEntry } from './deviceContactSnapshot';
import { refuse } from './refuse';

/** What new source records are made of. */
export interface SourceMaker {
  ownerId: string;
  now: () => number;
  newId: () => string;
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
  // The stored revision goes in unchanged, so the comparison below isn't upset by it.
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
  // A new record goes from 0 to 1 and a changed one from 4 to 5. An unavailable source that is
  // read again differs in availability, so it rises too.
  return stored && sameData(record, stored) ? record : { ...record, revision: record.revision + 1 };
}

/**
 * A device contact's id is made afresh, so it stays the same across imports just because the
 * stored record is passed in.
 */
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
