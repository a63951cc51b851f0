/*
 * Holds what the rules behind workspace commands share: the shape of their input and output, and
 * checks that throw a refusal. A rule can stop early through those checks, then build its new
 * lists without altering the state it was given.
 */
import { isActive } from './activeParts';
import { refusal } from './refusal';
import type { SharedWorkspaceState, WorkspaceMembership } from './sharedWorkspace';
import type { WorkspaceChangeContext } from './workspaceCommand';
import { canChangeAccountSettings } from './workspaceRoles';

/** What a command's rule works on. It gives back only the fields of the state that it changes. */
export type Change = {
  state: SharedWorkspaceState;
  actor: WorkspaceMembership;
  context: WorkspaceChangeContext;
};
export type Changed = Partial<SharedWorkspaceState>;

export function requireManager(actor: WorkspaceMembership): void {
  if (!canChangeAccountSettings(actor)) {
    throw refusal('forbidden', 'Your role cannot manage this account.');
  }
}

export function requireActiveMembership(
  state: SharedWorkspaceState,
  membershipId: string,
  otherwise = 'This membership has ended.',
): WorkspaceMembership {
  // An unknown id and an ended membership get the same refusal, so callers cannot tell them apart.
  const membership = state.memberships.find(hasId(membershipId));
  if (!membership || !isActive(membership)) throw refusal('unavailable', otherwise);
  return membership;
}

/** The list with one of its entries changed. */
export function withChanged<Entry>(
  entries: Entry[],
  changed: Entry,
  change: Partial<Entry>,
): Entry[] {
  // Entries are compared by identity, so `changed` must be the very object found in this list;
  // with a copy nothing would change. The other entries are passed on as they are.
  return entries.map((entry) => (entry === changed ? { ...entry, ...change } : entry));
}

export function hasId(id: string) {
  return (entry: { id: string }): boolean => entry.id === id;
}
