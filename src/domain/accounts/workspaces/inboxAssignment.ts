import { z } from 'zod';
import { normalizeConversationNumber } from '../../messaging/conversationKey';
import { isActive } from './activeParts';
import type { LineAllocation, LineAudience } from './sharedWorkspace';

/** Who holds a conversation of a shared inbox. */
export const ThreadClaim = z.object({
  lineId: z.string(),
  peer: z.string(),
  membershipId: z.string(),
  /** The holder is the viewer. */
  isYou: z.boolean(),
});
export type ThreadClaim = z.infer<typeof ThreadClaim>;

export type AttentionFlags = {
  unread: boolean;
  missedCall: boolean;
  callerLeftMessage: boolean;
  pendingFollowUp: boolean;
};

export type InboxAssignment =
  | {
      kind: 'you' | 'member';
      /** They took the conversation, or its line is given to them. */
      source: 'claim' | 'line';
      membershipId: string;
      name?: string;
    }
  /** On a shared line, nobody took it and it needs attention. */
  | { kind: 'unassigned' }
  | { kind: 'none' };

type InboxRow = {
  lineId: string;
  peer: string;
  /** Costs a look at the row's messages, so it is asked only when the answer depends on it. */
  attention: () => AttentionFlags;
};

export type AssignmentPolicy = { assign(row: InboxRow): InboxAssignment };

/** Built once for its inputs, it then attributes each conversation with two look-ups. */
export function createAssignmentPolicy({
  members = [],
  claims,
  allocations,
}: {
  members?: readonly { id: string; name: string; isYou: boolean }[];
  claims: readonly ThreadClaim[];
  allocations: readonly LineAllocation[];
}): AssignmentPolicy {
  const viewerId = members.find(({ isYou }) => isYou)?.id;
  const names = new Map(members.map(({ id, name }) => [id, name]));
  const claimOf = new Map(claims.map((claim) => [threadKey(claim), claim]));
  const audienceOf = new Map<string, LineAudience>(
    allocations.filter(isActive).map((line) => [line.lineAssignmentId, line.audience]),
  );

  function assigned(
    source: 'claim' | 'line',
    membershipId: string,
    isYou: boolean,
  ): InboxAssignment {
    const name = names.get(membershipId);
    return {
      kind: isYou ? 'you' : 'member',
      source,
      membershipId,
      ...(name !== undefined && { name }),
    };
  }

  return {
    assign(row) {
      const claim = claimOf.get(threadKey(row));
      if (claim) {
        // Until the members are known, the claim itself says whether it is the viewer's.
        const isYou = viewerId === undefined ? claim.isYou : claim.membershipId === viewerId;
        return assigned('claim', claim.membershipId, isYou);
      }
      const audience = audienceOf.get(row.lineId);
      if (!audience) return { kind: 'none' };
      if (audience.kind === 'member') {
        return assigned('line', audience.membershipId, audience.membershipId === viewerId);
      }
      return needsAttention(row.attention()) ? { kind: 'unassigned' } : { kind: 'none' };
    },
  };
}

function threadKey({ lineId, peer }: { lineId: string; peer: string }): string {
  return `${lineId}\u0000${normalizeConversationNumber(peer)}`;
}

export type AssignmentFilter = 'All' | 'Mine' | 'Unassigned';

export function assignmentInView(assignment: InboxAssignment, filter: AssignmentFilter): boolean {
  switch (filter) {
    case 'All':
      return true;
    case 'Mine':
      return assignment.kind === 'you';
    case 'Unassigned':
      return assignment.kind === 'unassigned';
    default:
      return false;
  }
}

export function needsAttention(flags: AttentionFlags): boolean {
  return flags.unread || flags.missedCall || flags.callerLeftMessage || flags.pendingFollowUp;
}
