import { z } from 'zod';
import { taggedError } from '../../base/taggedError';
import type { WorkspaceInventoryLine } from './directoryRecords';
import { SharedWorkspaceState } from './sharedWorkspace';

/** Proof that a client's request was applied, so that a repeat of it has no second effect. */
export const WorkspaceReceipt = z.object({
  id: z.string().min(1),
  actorOwnerAccountId: z.string().min(1),
  fingerprint: z.string(),
});
export type WorkspaceReceipt = z.infer<typeof WorkspaceReceipt>;

export const maximumReceipts = 1000;

export const WorkspaceStoredDocument = z.object({
  state: SharedWorkspaceState,
  /** Oldest first. */
  receipts: z.array(WorkspaceReceipt).max(maximumReceipts),
  /** Tells a repeated creation from another one under the same request id. */
  createFingerprint: z.string(),
});
export type WorkspaceStoredDocument = z.infer<typeof WorkspaceStoredDocument>;

/** A failure of the store itself. The directory passes it on. */
export class WorkspaceStorageError extends taggedError('WorkspaceStorageError')<{
  message: string;
}> {}

/** Where the service keeps shared workspaces, and what it knows around them. */
export type WorkspaceDirectoryStore = {
  /**
   * At least every workspace in which the account is an active member or has a pending invitation,
   * in the order in which people see them.
   */
  list(ownerAccountId: string): Promise<readonly WorkspaceStoredDocument[]>;
  load(workspaceId: string): Promise<WorkspaceStoredDocument | undefined>;
  /** Display names; accounts without one may be missing. */
  people(ownerAccountIds: readonly string[]): Promise<ReadonlyMap<string, string>>;
  /** The lines the workspace controls. */
  inventory(workspaceId: string): Promise<readonly WorkspaceInventoryLine[]>;
  /** The account whose verified phone number or e-mail address this is. */
  recipient(contact: string): Promise<string | undefined>;
  /** Replaces the document only while the stored revision is still the expected one. */
  save(document: WorkspaceStoredDocument, expectedRevision: number): Promise<boolean>;
  /** Writes the document only when there is none with its id. */
  create(document: WorkspaceStoredDocument): Promise<boolean>;
};
