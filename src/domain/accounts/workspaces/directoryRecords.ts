import { z } from 'zod';
import { E164Number } from '../../base/e164';
import { instant, revision } from './fields';
import { InvitableRole, LineAllocation, WorkspaceKind, WorkspaceRole } from './sharedWorkspace';

/** What the service and its clients tell each other about shared accounts. */

const id = z.string().min(1);
const count = z.int().min(0);
const requestId = z.string().regex(/^[0-9a-fA-F-]{36}$/);

/** Of what a newer service lists, whatever this app doesn't know yet is left out, and nothing else. */
const listOfKnown = <Entry extends z.ZodType<object>>(entry: Entry) =>
  z
    .array(z.unknown())
    .transform((entries) => entries.flatMap((given) => entry.safeParse(given).data ?? []));

/** The same for a part without which the rest still says what it must. */
const known = <Part extends z.ZodType>(part: Part) => part.optional().catch(undefined);

export const WorkspaceCreationRequest = z.object({
  requestId,
  kind: WorkspaceKind,
  /** Its length is judged when the workspace is created. */
  name: z.string(),
});
export type WorkspaceCreationRequest = z.infer<typeof WorkspaceCreationRequest>;

/**
 * A client that repeats a change sends its first body again, unchanged: a newer revision under the
 * same request id would make it another change, and the one that was applied would read as refused.
 */
export const WorkspaceCommandRequest = z.object({
  requestId,
  expectedRevision: revision,
  command: z.unknown().refine((command) => command !== undefined),
});
export type WorkspaceCommandRequest = z.infer<typeof WorkspaceCommandRequest>;

/** How clients invite: by the person's verified phone number or e-mail address, as typed. */
export const RecipientInvite = z.object({
  type: z.literal('invite'),
  recipient: z.string().min(1),
  role: InvitableRole,
});
export type RecipientInvite = z.infer<typeof RecipientInvite>;

export const WorkspaceMutationResponse = z.object({ workspaceId: id, revision });
export type WorkspaceMutationResponse = z.infer<typeof WorkspaceMutationResponse>;

export const WorkspaceSummary = z.object({
  id,
  name: z.string(),
  kind: z.enum(['personal', ...WorkspaceKind.options]),
  /** The role of the account the summary is made for. */
  role: WorkspaceRole,
  revision,
  memberCount: count,
  /** The lines shared or given out now. */
  lineCount: count,
});
export type WorkspaceSummary = z.infer<typeof WorkspaceSummary>;

export const DirectoryInvitation = z.object({
  id,
  workspaceId: id,
  workspaceName: z.string(),
  revision,
  kind: WorkspaceKind,
  role: InvitableRole,
  expiresAt: instant,
});
export type DirectoryInvitation = z.infer<typeof DirectoryInvitation>;

export const WorkspaceDirectoryView = z.object({
  /** The personal account comes first. */
  workspaces: listOfKnown(WorkspaceSummary),
  invitations: listOfKnown(DirectoryInvitation),
});
export type WorkspaceDirectoryView = z.infer<typeof WorkspaceDirectoryView>;

export const WorkspaceInventoryLine = z.object({
  /** The line assignment that allocations name. */
  id,
  number: E164Number,
  label: z.string(),
  country: z.string(),
  voice: z.boolean(),
  sms: z.boolean(),
  inbound: z.boolean(),
  provider: known(z.enum(['twilio', 'telnyx'])),
  providerRef: z.string().optional(),
  status: z.string().optional(),
});
export type WorkspaceInventoryLine = z.infer<typeof WorkspaceInventoryLine>;

/**
 * A member's call profile as the service keeps it, whose limits may have grown. It is saved whole:
 * what is new to the app must go back with what was changed.
 */
const KeptCallProfile = z.looseObject({
  name: z.string().catch(''),
  expertise: z.array(z.string()).catch([]),
  acceptingCalls: z.boolean().catch(true),
});

/** One shared account as one of its members sees it. */
export const WorkspaceOverview = z.object({
  workspace: WorkspaceSummary,
  members: listOfKnown(
    z.object({
      id,
      name: z.string(),
      role: WorkspaceRole,
      isYou: z.boolean(),
      callProfile: known(KeptCallProfile),
    }),
  ),
  invitations: listOfKnown(
    z.object({ id, name: z.string(), role: InvitableRole, expiresAt: instant }),
  ),
  allocations: listOfKnown(LineAllocation),
  lines: listOfKnown(WorkspaceInventoryLine),
  plan: known(z.object({ id, name: z.string(), monthlyPrice: z.number(), currency: z.string() })),
});
export type WorkspaceOverview = z.infer<typeof WorkspaceOverview>;
