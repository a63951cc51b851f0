import { isActive } from './activeParts';
import { refusal } from './refusal';
import type { SharedWorkspaceState } from './sharedWorkspace';
import { workspaceVizezMember } from './workspaceVizezRequest';

/** Lets one member at a time handle a conversation; gives the membership that holds it from now on. */
export function claimWorkspaceThread(
  state: SharedWorkspaceState,
  ownerAccountId: string,
  holderMembershipId: string | undefined,
  takeOver = false,
): string {
  const member = workspaceVizezMember(state, ownerAccountId);
  const holder = state.memberships.find(({ id }) => id === holderMembershipId);
  if (holder && isActive(holder) && holder !== member && !takeOver) {
    throw refusal(
      'conflict',
      'Another member is handling this conversation. Review it before taking over.',
    );
  }
  return member.id;
}
