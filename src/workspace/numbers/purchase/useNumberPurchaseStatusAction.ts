import type { WorkspaceReadOutcome } from '@/data';
import type { WorkspaceActivation } from '../../session/usePersonalSource';
import { useNumberActivation } from '../useNumberActivation';

type CheckStatus = (number: string) => Promise<WorkspaceReadOutcome>;

/** The status check of a screen. It does nothing once the workspace it was drawn for is gone. */
export function useNumberPurchaseStatusAction(vizez: {
  workspaceIdentity: string;
  workspaceActivation: WorkspaceActivation | undefined;
  checkNumberPurchaseStatus: CheckStatus;
}): CheckStatus {
  const binding = useNumberActivation(vizez.workspaceIdentity, vizez.workspaceActivation);
  return async (number) =>
    binding.isCurrent() ? vizez.checkNumberPurchaseStatus(number) : { _tag: 'Disposed' };
}
