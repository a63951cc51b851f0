import type {
  ContactRecord,
  SyncKind,
  SyncValue,
  OwnerContactReplica,
  WorkspaceHead,
  WorkspaceSnapshot,
} from '@/domain';
import type { SavedSyncState } from '../records/savedSyncState';

/** What only this device knows of a workspace. */
export type LocalState = {
  selectedLineId: string;
  deviceContacts: readonly OwnerContactReplica[];
  sourceContacts: readonly ContactRecord[];
};

export const localKeys = ['selectedLineId', 'deviceContacts', 'sourceContacts'] as const;

export type SavedWorkspace = LocalState & {
  workspace: WorkspaceSnapshot;
  syncCursor?: string;
  syncState?: SavedSyncState;
};

export function syncCursorForCache(cursor: unknown): Pick<SavedWorkspace, 'syncCursor'> {
  return typeof cursor === 'string' && cursor !== '' ? { syncCursor: cursor } : {};
}

/** What must hold of a saved copy for it to be shown. */
export type SavedWorkspaceValidators = {
  validateWorkspace(value: unknown): boolean;
  validateContact(value: unknown): boolean;
  validateSourceContact(value: unknown): boolean;
};

export type SavedWorkspaceRules = SavedWorkspaceValidators & {
  /** The head as it is stored. Nothing refuses it, and with it all records from then on. */
  head(head: WorkspaceHead): object | null | undefined;
  /** A record as it is stored. */
  record(kind: SyncKind, value: SyncValue): object;
};

type Unchecked = Partial<Record<keyof SavedWorkspace, unknown>>;

export function isValidSavedCopy(
  saved: Unchecked,
  validators: SavedWorkspaceValidators,
): saved is Unchecked & LocalState & { workspace: WorkspaceSnapshot } {
  const { workspace, selectedLineId, deviceContacts, sourceContacts } = saved;
  return (
    typeof selectedLineId === 'string' &&
    Array.isArray(deviceContacts) &&
    Array.isArray(sourceContacts) &&
    validators.validateWorkspace(workspace) &&
    deviceContacts.every((contact) => validators.validateContact(contact)) &&
    sourceContacts.every((contact) => validators.validateSourceContact(contact))
  );
}

/** The line chosen while the workspace still has it, else its first. */
export function availableLineId({ lines }: WorkspaceHead, chosen: string): string {
  return lines.some(({ id }) => id === chosen) ? chosen : (lines[0]?.id ?? '');
}

export function savedDataUnavailable(cause: unknown): Error {
  return new Error('Saved phone data is unavailable.', { cause });
}
