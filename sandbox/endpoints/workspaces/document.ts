/*
 * Keeps for each account the stored document of the shared workspace it stands for, if there is
 * one.
 */
import type { WorkspaceStoredDocument } from '@/domain/accounts/workspaces/directoryStore';
import { type Account, perAccount } from '../../account';

export const documentOf = perAccount((): { current?: WorkspaceStoredDocument } => ({}));

/** Nothing for a person's own account. */
export function sharedStateOf(account: Account) {
  return documentOf(account).current?.state;
}
