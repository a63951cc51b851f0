import { servicePath } from '../servicePaths';
import { activeAllocationOf, activeMembershipOf } from './activeParts';
import { refusal } from './refusal';
import type { LineAllocation, SharedWorkspaceState, WorkspaceMembership } from './sharedWorkspace';
import { authorizeWorkspaceLine, authorizeWorkspaceRecord } from './workspaceEntitlement';
import { canChangeAccountSettings } from './workspaceRoles';

/** A call or text of a shared workspace, as far as rights depend on it. */
export type WorkspaceActivity = {
  allocationId: string;
  occurredAt: number;
  /** The member who started it. */
  actorMembershipId?: string;
};

type ActivityKind = 'call' | 'message';

/** A request a member sends to the phone of a shared workspace. */
export type WorkspaceVizezRequest = {
  state: SharedWorkspaceState;
  /** The owner account of the caller. */
  actor: string;
  method: string;
  /** The path of the personal request that this one stands for. */
  path: string;
  /** Empty when the request has none. */
  body: Readonly<Record<string, unknown>>;
  /** For a creation it is asked with the client's request id, to find an earlier attempt. */
  record: (kind: ActivityKind, id: string) => WorkspaceActivity | undefined;
};

/** Decides whether the request may run; it then runs on behalf of the membership given back. */
export function authorizeWorkspaceVizezRequest(
  request: WorkspaceVizezRequest,
): WorkspaceMembership {
  const { state, actor, method, path } = request;
  const member = workspaceVizezMember(state, actor);
  const use = servicePath(path)?.members;
  if (method === 'GET' && use === 'read') return member;

  const requested = requestedRecord(request);
  if (requested) {
    authorizeRecordAction(request, requested);
  } else if (method !== 'POST') {
    throw refusal('forbidden', 'This action is not available in a family or business.');
  } else if (use === 'redirect-test') {
    if (!canChangeAccountSettings(member)) {
      throw refusal('forbidden', 'Only owners and admins can test redirects.');
    }
    authorizeCreation(request, member);
  } else if (use === 'creation') {
    authorizeCreation(request, member);
  } else {
    authorizePreferenceWrite(request, member);
  }
  return member;
}

export function workspaceVizezMember(
  state: SharedWorkspaceState,
  ownerAccountId: string,
): WorkspaceMembership {
  const member = activeMembershipOf(state, ownerAccountId);
  if (!member) throw refusal('forbidden', 'This account is no longer available to you.');
  return member;
}

/** The allocation under which the account may use this line now. */
export function workspaceVizezLine(
  state: SharedWorkspaceState,
  ownerAccountId: string,
  lineAssignmentId: string | undefined,
): LineAllocation {
  const allocation = activeAllocationOf(state, lineAssignmentId);
  if (!allocation) {
    throw refusal('forbidden', 'Choose a number assigned to you in this account.');
  }
  return authorizeWorkspaceLine(state, ownerAccountId, allocation.id);
}

/**
 * The call that a control request acts on. Some requests name it `callId`, others `id`: one that
 * gives two different calls could be checked for the one and carried out on the other.
 */
function controlledCallId(body: Readonly<Record<string, unknown>>): string | undefined {
  const callId = textOf(body.callId);
  const id = textOf(body.id);
  if (callId !== undefined && id !== undefined && callId !== id) throw activityUnavailable();
  return callId ?? id;
}

/** The body to carry a request out with: a control names the call it was checked for, and no other. */
export function authorizedRequestBody(
  path: string,
  body: Readonly<Record<string, unknown>>,
): Readonly<Record<string, unknown>> {
  const isControl = servicePath(path)?.members === 'call-control';
  const callId = isControl ? controlledCallId(body) : undefined;
  return callId === undefined ? body : { ...body, callId, id: callId };
}

export type RequestedRecord = {
  kind: ActivityKind;
  id: string;
  readable: boolean;
  changeable: boolean;
};

/** The call or text that a request is about, and what the request's path can do with it. */
export function requestedRecord({
  path,
  body,
}: Pick<WorkspaceVizezRequest, 'path' | 'body'>): RequestedRecord | undefined {
  const { members: use, id: idInPath = '' } = servicePath(path) ?? {};
  switch (use) {
    case 'call-audio':
      return { kind: 'call', id: idInPath, readable: true, changeable: false };
    case 'call-change':
      return { kind: 'call', id: idInPath, readable: false, changeable: true };
    case 'message-media':
      return { kind: 'message', id: idInPath, readable: true, changeable: false };
    case 'call-control': {
      const id = controlledCallId(body);
      return id === undefined ? undefined : { kind: 'call', id, readable: false, changeable: true };
    }
    default:
      return undefined;
  }
}

/** Reading needs the right to that past call or text; changing it needs its line now, too. */
export function authorizeRecordAction(
  { state, actor, method, record }: WorkspaceVizezRequest,
  { kind, id, readable, changeable }: RequestedRecord,
): void {
  const activity = record(kind, id);
  if (!activity) throw activityUnavailable();
  const allocation = authorizeWorkspaceRecord(state, actor, activity);
  if (method === 'GET' && readable) return;
  if (method !== 'POST' || !changeable) {
    throw refusal('forbidden', 'This activity cannot be changed here.');
  }
  workspaceVizezLine(state, actor, allocation.lineAssignmentId);
}

/** What is made on a line needs the line now, and belongs to the member who first asked for it. */
export function authorizeCreation(
  { state, actor, path, body, record }: WorkspaceVizezRequest,
  member: WorkspaceMembership,
): void {
  workspaceVizezLine(state, actor, textOf(body.lineId));
  const requestId = textOf(body.requestId);
  if (requestId === undefined) return;
  const earlier = record(path === '/v1/messages' ? 'message' : 'call', requestId);
  if (earlier && earlier.actorMembershipId !== member.id) {
    throw refusal('forbidden', 'This request belongs to another member.');
  }
}

/** Everybody keeps the shared contacts; the settings are for owners and admins. */
export function authorizePreferenceWrite(
  { path, body }: WorkspaceVizezRequest,
  member: WorkspaceMembership,
): void {
  const use = servicePath(path)?.members;
  if (use === 'contacts') return;
  if (!canChangeAccountSettings(member) || use !== 'account-setting') {
    throw refusal('forbidden', 'Your role cannot change this account setting.');
  }
  const expected = body.expectedMembershipId;
  if (path === '/v1/numbers/draft' && expected !== undefined && expected !== member.id) {
    throw refusal(
      'forbidden',
      'These number choices belong to a membership that is no longer active.',
    );
  }
}

function activityUnavailable() {
  return refusal('forbidden', 'This activity is not available to you.');
}

function textOf(value: unknown): string | undefined {
  return typeof value === 'string' ? value : undefined;
}
