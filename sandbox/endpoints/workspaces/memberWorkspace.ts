/*
 * Cuts the workspace of a shared account down to one member. Calls and texts are filtered first,
 * by the allocation their line had when they happened. Read markers, follow-ups, thread claims and
 * historical lines then depend on what is left of those, so the order of the steps matters.
 * Current lines go by what the member may use now.
 */
import { isAllowed } from '@/domain/accounts/workspaces/refusal';
import type {
  SharedWorkspaceState,
  WorkspaceMembership,
} from '@/domain/accounts/workspaces/sharedWorkspace';
import { authorizeWorkspaceRecord } from '@/domain/accounts/workspaces/workspaceEntitlement';
import { workspaceVizezLine } from '@/domain/accounts/workspaces/workspaceVizezRequest';
import { conversationKey } from '@/domain/messaging/conversationKey';
import type { SyncedCall } from '@/domain/sync/workspaceRecords';
import type { Account } from '../../account';
import { liveCallsIn } from '../calls/live/liveCall';
import { ringInvitationsOf } from '../calls/live/ringing';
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
  // A record from a time when its line had no allocation has no activity, and so isn't open to the
  // member.
  const isOpen = (record: { lineId: string; createdAt: number }) => {
    const activity = activityOf(record, state);
    return (
      activity !== undefined &&
      isAllowed(() => authorizeWorkspaceRecord(state, ownerAccountId, activity))
    );
  };
  // Maps a live call to the person whose device holds it, or to undefined while it has no holder.
  const holders = new Map(liveCallsIn(shared).map(({ id, holder }) => [id, holder?.device.person]));
  const calls = whole.calls
    .filter(isOpen)
    .map((call) => asHeardBy(ownerAccountId, call, holders.get(call.id)));
  const messages = whole.messages.filter(isOpen);
  const isUsable = ({ id }: { id: string }) =>
    isAllowed(() => workspaceVizezLine(state, ownerAccountId, id));
  const seenLines = new Set([...calls, ...messages].map(({ lineId }) => lineId));
  // Markers and claims name people: a member may learn of none whose calls and texts are closed.
  const conversations = new Set([
    ...calls.map(({ lineId, destination }) => conversationKey(lineId, destination)),
    ...messages.map(({ lineId, incoming, from, to }) =>
      conversationKey(lineId, incoming ? from : to),
    ),
  ]);
  // A text from a number and a text to it give the same key, so either one makes the conversation
  // known.
  const isKnown = ({ lineId, peer }: { lineId: string; peer: string }) =>
    conversations.has(conversationKey(lineId, peer));
  // A line may be closed to the member now while older calls or texts on it are still open to
  // them. Such a line is listed as historical, with just its id, number and label, so those
  // records still have a line to refer to.
  const closedLines = whole.lines.filter((line) => !isUsable(line));
  // The whole comes first so that the cut lists replace its own. A list added to workspaceOf must
  // be cut here too, or it reaches the member in full.
  return {
    ...whole,
    workspaceId: state.id,
    membershipId,
    ringInvitations: ringInvitationsOf(shared, ownerAccountId),
    lines: whole.lines.filter(isUsable),
    historicalLines: [...closedLines, ...whole.historicalLines]
      .filter(({ id }) => seenLines.has(id))
      .map(({ id, number, label }) => ({ id, number, label })),
    calls,
    messages,
    conversationReads: whole.conversationReads.filter(isKnown),
    callFollowUps: whole.callFollowUps.filter(({ callId }) =>
      calls.some((call) => call.id === callId),
    ),
    threadClaims: threadClaimsFor(shared, state, membershipId).filter(
      (claim) => isKnown(claim) && isUsable({ id: claim.lineId }),
    ),
  };
}

/** A call on another member's device is with that member: only they can move it. */
function asHeardBy(reader: string, call: SyncedCall, holder: Account | undefined): SyncedCall {
  // The reader's own audio stays as it is, as does that of a call whose holder isn't known.
  if (!call.ownerAudio || !holder || holder.id === reader) return call;
  const { connectedAt } = call.ownerAudio;
  return { ...call, ownerAudio: { kind: 'member', label: holder.name, connectedAt } };
}
