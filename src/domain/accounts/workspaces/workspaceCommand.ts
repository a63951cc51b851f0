/*
 * Defines the commands that can change a workspace and the context in which they run, as schemas
 * that check data at run time. The static types are inferred from those schemas, so the two cannot
 * drift apart. Command handlers take the single variant they deal with.
 */
import { z } from 'zod';
import { identifier, instant } from './fields';
import {
  InvitableRole,
  LineAudience,
  WorkspaceCallProfile,
  WorkspaceName,
  WorkspaceRole,
} from './sharedWorkspace';

/** What surrounds one change: who acts, when, on which lines, and the id of what it creates. */
export const WorkspaceChangeContext = z.object({
  actorOwnerAccountId: identifier,
  newId: z.string().regex(/^[A-Za-z0-9_-]{1,120}$/),
  now: instant,
  controlledLineAssignmentIds: z.array(identifier),
});
export type WorkspaceChangeContext = z.infer<typeof WorkspaceChangeContext>;

/**
 * The type field selects the one schema to apply, and an unlisted type fails. Inviting accepts
 * only invitable roles, so an invitation as owner is rejected at parsing, while set_role does
 * accept owner.
 */
export const WorkspaceCommand = z.discriminatedUnion('type', [
  z.object({
    type: z.literal('invite'),
    recipientOwnerAccountId: identifier,
    role: InvitableRole,
  }),
  z.object({ type: z.literal('accept_invitation'), invitationId: identifier }),
  z.object({ type: z.literal('revoke_invitation'), invitationId: identifier }),
  z.object({ type: z.literal('set_role'), membershipId: identifier, role: WorkspaceRole }),
  z.object({
    type: z.literal('set_call_profile'),
    membershipId: identifier,
    profile: WorkspaceCallProfile,
  }),
  z.object({ type: z.literal('remove_member'), membershipId: identifier }),
  z.object({
    type: z.literal('allocate_line'),
    lineAssignmentId: identifier,
    audience: LineAudience,
  }),
  z.object({ type: z.literal('end_allocation'), allocationId: identifier }),
  z.object({ type: z.literal('rename'), name: WorkspaceName }),
]);
export type WorkspaceCommand = z.infer<typeof WorkspaceCommand>;

/**
 * Picks one variant by its type: CommandOf<'rename'> has just the type and a name.
 */
export type CommandOf<Type extends WorkspaceCommand['type']> = Extract<
  WorkspaceCommand,
  { type: Type }
>;
