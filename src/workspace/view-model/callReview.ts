import { callHasEnded } from '@/presentation';
import { selectAllLines } from '../inbox/peopleSelectors';
import { voiceLine } from './callingActions';
import type { WorkspaceViewModel } from './useWorkspaceViewModel';
import { useWorkspaceShallow } from './workspaceStore';

export type CallReview = NonNullable<ReturnType<typeof callReviewOf>>;

/** What the details of a call are drawn from; null when the shown account has no such call. */
export function useCallReview(callId: string): CallReview | null {
  return useWorkspaceShallow((workspace) => callReviewOf(workspace, callId));
}

function callReviewOf({ vizez, reviewScope, reviewSessions }: WorkspaceViewModel, callId: string) {
  const call = vizez.calls.find(({ id }) => id === callId);
  if (!call) return null;
  const line = selectAllLines(vizez).find(({ id }) => id === call.lineId);
  const saved = vizez.names.of(call.destination, line);
  const reviewable = call.intake && callHasEnded(call.status);
  return {
    /** The details start afresh when this changes. */
    key: `${reviewScope.workspaceIdentity}:${reviewScope.contextKey}:${callId}`,
    call,
    line,
    contact: saved?.contact,
    contactName: saved?.name,
    session: reviewable ? reviewSessions.forCall({ ...reviewScope, callId }) : undefined,
    canCall: voiceLine(vizez, call.lineId) !== undefined,
  };
}
