import type { SharedWorkspaceState } from '@/domain/accounts/workspaces/sharedWorkspace';
import type {
  WorkspaceActivity,
  WorkspaceVizezRequest,
} from '@/domain/accounts/workspaces/workspaceVizezRequest';
import { type Account, perAccount } from '../../account';
import { phoneOf } from '../../phone';

type Kind = 'call' | 'message';

const starters = perAccount(() => new Map<string, string>());

/** Remembers who starts a call or text, before it is started: its answer may get lost. */
export function noteStarter(shared: Account, kind: Kind, id: string, membershipId: string): void {
  starters(shared).set(`${kind} ${id}`, membershipId);
}

/** Finds the calls and texts of a shared account, with what members' rights to them depend on. */
export function activityLookup(
  shared: Account,
  state: SharedWorkspaceState,
): WorkspaceVizezRequest['record'] {
  const { calls, messages } = phoneOf(shared);
  return (kind, id) => {
    const record = kind === 'call' ? calls.get(id) : messages.get(id);
    return record && activityOf(record, state, starters(shared).get(`${kind} ${id}`));
  };
}

/** What happened on a line belongs to the allocation that the line had then. */
export function activityOf(
  { lineId, createdAt }: { lineId: string; createdAt: number },
  { allocations }: SharedWorkspaceState,
  actorMembershipId?: string,
): WorkspaceActivity | undefined {
  const allocation = allocations.find(
    ({ lineAssignmentId, startedAt, endedAt = Infinity }) =>
      lineAssignmentId === lineId && startedAt <= createdAt && createdAt < endedAt,
  );
  return allocation && { allocationId: allocation.id, occurredAt: createdAt, actorMembershipId };
}
