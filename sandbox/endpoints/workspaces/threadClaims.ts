import { isActive } from '@/domain/accounts/workspaces/activeParts';
import { claimWorkspaceThread } from '@/domain/accounts/workspaces/claimWorkspaceThread';
import type { ThreadClaim } from '@/domain/accounts/workspaces/inboxAssignment';
import type { SharedWorkspaceState } from '@/domain/accounts/workspaces/sharedWorkspace';
import { WorkspacePolicyError } from '@/domain/accounts/workspaces/workspacePolicyError';
import { LiveError } from '@/domain/calls/liveError';
import { conversationKey } from '@/domain/messaging/conversationKey';
import { type Account, perAccount } from '../../account';

type Claim = Omit<ThreadClaim, 'isYou'>;

const claimsOf = perAccount(() => new Map<string, Claim>());

/** Gives the conversation to the member who texts in it; call the result when the text was refused. */
export function claimThread(
  shared: Account,
  state: SharedWorkspaceState,
  ownerAccountId: string,
  text: { lineId: string; peer: string; takeOver: boolean },
): () => void {
  const claims = claimsOf(shared);
  const { lineId, peer, takeOver } = text;
  const key = conversationKey(lineId, peer);
  const earlier = claims.get(key);
  const membershipId = claimed(() =>
    claimWorkspaceThread(state, ownerAccountId, earlier?.membershipId, takeOver),
  );
  const claim = { lineId, peer, membershipId };
  claims.set(key, claim);
  return () => {
    if (claims.get(key) !== claim) return;
    if (earlier) claims.set(key, earlier);
    else claims.delete(key);
  };
}

/** The app offers to take a conversation over when it reads this code. */
function claimed(claim: () => string): string {
  try {
    return claim();
  } catch (error) {
    if (!(error instanceof WorkspacePolicyError) || error.reason !== 'conflict') throw error;
    const { message } = error;
    throw new LiveError({ status: 409, code: 'thread_claimed', message, unsent: true });
  }
}

/** The claims as one member sees them. That of a member who has left no longer counts. */
export function threadClaimsFor(
  shared: Account,
  { memberships }: SharedWorkspaceState,
  viewerId: string,
): ThreadClaim[] {
  const members = new Set(memberships.filter(isActive).map(({ id }) => id));
  return [...claimsOf(shared).values()]
    .filter(({ membershipId }) => members.has(membershipId))
    .map((claim) => ({ ...claim, isYou: claim.membershipId === viewerId }));
}
