import type { ContactIdentitySourceRecord } from '../records/identityState';

/** The permission under which an address book can be read. */
export type ContactImportPermission = 'granted' | 'limited';

/** Lets one import be committed, unless another began or access was withdrawn since. */
export interface ContactImportToken {
  id: string;
  ownerId: string;
  generation: number;
}

/** One entry of an address book. Any other field of a source record may be given and then counts. */
export type ContactSnapshotEntry = Partial<ContactIdentitySourceRecord> &
  Pick<ContactIdentitySourceRecord, 'reference' | 'data'> & {
    /** The account to show beside the source. */
    sourceLabel?: string;
  };

export interface DeviceContactSnapshot {
  records: readonly ContactSnapshotEntry[];
  /** The permission under which the import began. */
  permission: ContactImportPermission;
  /** The read stopped before the end of the address book. */
  truncated: boolean;
  checkpoint?: string;
  /** Answers of an older release: see `migrateContactReviews`. */
  reviews?: readonly string[];
}
