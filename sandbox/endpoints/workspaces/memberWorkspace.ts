import { isAllowed } from '@/domain/accounts/workspaces/refusal';
import type {
  SharedWorkspaceState,
  WorkspaceMembership,
} from '@/domain/accounts/workspaces/sharedWorkspace';
import { authorizeWorkspaceRecord } from '@/domain/accounts/workspaces/workspaceEntitlement';
import { workspaceVizezLine } from '@/domain/accounts/workspaces/workspaceVizezRequest';
import type { Account } from '../../account';
import { workspaceOf } from '../workspace';
import { activityOf } from './activities';
import { threadClaimsFor } from './threadClaims';

/** A shared account's workspace, cut to what is open to one of its members. */
export function memberWorkspace(
  shared: Account,
  state: SharedWorkspaceState,
  { id: membershipId, ownerAccountId }: WorkspaceMembership,
) {
  const whole = workspaceOf(shared);
  const isOpen = (record: { lineId: string; createdAt: number }) => {
    const activity = activityOf(record, state);
    return (
      activity !== undefined &&
      isAllowed(() => authorizeWorkspaceRecord(state, ownerAccountId, activity))
    );
  };
  const calls = whole.calls.filter(isOpen);
  const messages = whole.messages.filter(isOpen);
  const isUsable = ({ id }: { id: string }) =>
    isAllowed(() => workspaceVizezLine(state, ownerAccountId, id));
  const seenLines = new Set([...calls, ...messages].map(({ lineId }) => lineId));
  const closedLines = whole.lines.filter((line) => !isUsable(line));
  return {
    ...whole,
    workspaceId: state.id,
    membershipId,
    lines: whole.lines.filter(isUsable),
    historicalLines: [...closedLines, ...whole.historicalLines]
      .filter(({ id }) => seenLines.has(id))
      .map(({ id, number, label }) => ({ id, number, label })),
    calls,
    messages,
    conversationReads: whole.conversationReads.filter(({ lineId }) => seenLines.has(lineId)),
    callFollowUps: whole.callFollowUps.filter(({ callId }) =>
      calls.some((call) => call.id === callId),
    ),
    threadClaims: threadClaimsFor(shared, state, membershipId).filter(({ lineId }) =>
      isUsable({ id: lineId }),
    ),
  };
}
