import { z } from 'zod';
import { textLimit } from '../../base/textLimit';
import { identifier, instant, revision } from './fields';

/**
 * A family or business account that several people join, each from their own signed-in account.
 * Its lists only grow: memberships and allocations end, invitations change their status.
 */

export const WorkspaceRole = z.enum(['owner', 'admin', 'member']);
export type WorkspaceRole = z.infer<typeof WorkspaceRole>;

/** Nobody is invited as owner. */
export const InvitableRole = WorkspaceRole.exclude(['owner']);
export type InvitableRole = z.infer<typeof InvitableRole>;

export const WorkspaceKind = z.enum(['family', 'business']);
export type WorkspaceKind = z.infer<typeof WorkspaceKind>;

export const WorkspaceName = z.string().min(1).check(textLimit(80));

/** How a member is presented when the assistant brings them into a call. */
export const WorkspaceCallProfile = z.object({
  /** Empty when the member shares no name. */
  name: z.string().check(textLimit(80)),
  expertise: z.array(z.string().min(1).check(textLimit(50))).max(8),
  acceptingCalls: z.boolean(),
});
export type WorkspaceCallProfile = z.infer<typeof WorkspaceCallProfile>;

export const WorkspaceMembership = z.object({
  id: identifier,
  ownerAccountId: identifier,
  role: WorkspaceRole,
  joinedAt: instant,
  callProfile: WorkspaceCallProfile.optional(),
  endedAt: instant.optional(),
});
export type WorkspaceMembership = z.infer<typeof WorkspaceMembership>;

export const WorkspaceInvitation = z.object({
  id: identifier,
  issuerMembershipId: identifier,
  recipientOwnerAccountId: identifier,
  role: InvitableRole,
  expiresAt: instant,
  /** An expired invitation stays "pending"; it can still be revoked. */
  status: z.enum(['pending', 'accepted', 'revoked']),
});
export type WorkspaceInvitation = z.infer<typeof WorkspaceInvitation>;

export const LineAudience = z.discriminatedUnion('kind', [
  z.object({ kind: z.literal('shared') }),
  z.object({ kind: z.literal('member'), membershipId: identifier }),
]);
export type LineAudience = z.infer<typeof LineAudience>;

/** One period in which a line is shared with everyone or given to one member. */
export const LineAllocation = z.object({
  id: identifier,
  lineAssignmentId: identifier,
  audience: LineAudience,
  startedAt: instant,
  endedAt: instant.optional(),
});
export type LineAllocation = z.infer<typeof LineAllocation>;

export const SharedWorkspaceState = z.object({
  id: identifier,
  kind: WorkspaceKind,
  name: WorkspaceName,
  revision,
  createdAt: instant,
  updatedAt: instant,
  memberships: z.array(WorkspaceMembership),
  invitations: z.array(WorkspaceInvitation),
  allocations: z.array(LineAllocation),
});
export type SharedWorkspaceState = z.infer<typeof SharedWorkspaceState>;
