/*
 * Holds the refusals around access to a workspace, including the check of the account that its
 * usage is charged to.
 */
import { AccountLimitError } from '../limits/accountLimitError';
import { authorizeQaResource, type QaAccountPolicy } from '../qa/qaAccount';
import { refusal } from './refusal';
import type { SharedWorkspaceState } from './sharedWorkspace';
import { workspaceUsageOwner } from './workspaceUsageOwner';

export function workspaceUnavailable() {
  return refusal('forbidden', 'This account is not available to you.');
}

export function requirePaidByQaAccount(
  qaPolicy: QaAccountPolicy | undefined,
  ownerAccountId: string,
  state: SharedWorkspaceState,
): void {
  try {
    authorizeQaResource(qaPolicy, ownerAccountId, workspaceUsageOwner(state.memberships));
  } catch (error) {
    // Only a limit error becomes a refusal, keeping its sentence; other errors pass through
    // unchanged, so real failures stay visible.
    if (error instanceof AccountLimitError) throw refusal('forbidden', error.message);
    throw error;
  }
}
