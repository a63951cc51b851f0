/*
 * Lets an invited person listen to, join, decline or leave a call, and lets a test make the
 * assistant send such an invitation. Both paths read the stored call, have the domain code work
 * out its next assistance state, and write the call back with that state. A single answer may
 * stand for several steps, which are walked one after another so that each passes the domain's own
 * transition.
 */
import { z } from 'zod';
import { activeMembershipOf } from '@/domain/accounts/workspaces/activeParts';
import type { LiveCallRecord } from '@/domain/calls/callRecord';
import {
  type CallAssistance,
  type CallJoinRequest,
  type CallJoinRequestStatus,
  offerCallJoin,
  setCallJoinIntent,
  transitionCallJoin,
} from '@/domain/calls/joining/callAssistance';
import { refused } from '@/domain/calls/liveError';
import { accept } from '../accept';
import { type Call, post } from '../endpoint';
import { phoneOf, storedCall } from '../phone';
import { workspaceStore } from './workspaces/store';

const JoinAnswer = z.object({
  callId: z.string(),
  requestId: z.string(),
  action: z.enum(['join', 'listen', 'decline', 'handle', 'leave']),
  revision: z.number().optional(),
});

/** The way of an invited person into the conversation. */
const road: readonly CallJoinRequestStatus[] = [
  'offered',
  'connecting',
  'listening',
  'introducing',
  'active',
];

export const callJoinEndpoints = [
  post('/v1/calls/join', async (call) => {
    const answer = accept(JoinAnswer, call.body, 'Choose how to answer this call.');
    const actor = await invitedActor(call);
    // Read only after the wait above: from here to the store nothing is awaited, so no other
    // request can change the call in between.
    const joined = storedCall(call.account, answer.callId);
    if (!joined.assistance) throw refused(409, 'Nobody is invited.');
    const invitation = { id: answer.requestId, actor, now: Date.now() };
    const assistance = answered(joined.assistance, invitation, answer);
    return storeAssistance(call, joined, assistance);
  }),
];

/** The assistant asks for the owner, as it would on a call that needs them. */
export const callJoinSwitches = [
  post('/calls/invite', (call) => {
    const { callId, reason } = call.body as { callId: string; reason: string };
    const asked = storedCall(call.account, callId);
    const now = Date.now();
    const candidate = {
      actor: 'owner',
      name: call.account.name,
      expertise: [],
      available: true,
      deviceIds: ['phone'],
      reachableDeviceIds: ['phone'],
    };
    // The starting state of a call that nobody has been invited to yet.
    const none: CallAssistance = { callId, revision: 0, phase: 'assistant', requests: [] };
    const state = asked.assistance ?? none;
    // Numbered by the requests so far, which keep their place after being answered: with one in
    // the list the next is "invitation-2".
    const id = `invitation-${state.requests.length + 1}`;
    // The invitation cannot outlast the call's longest duration: 3600 seconds end 3600000 ms after
    // its creation.
    const until = asked.createdAt + asked.maxDurationSeconds * 1000;
    const offered = offerCallJoin({ state, candidate, id, reason, now, until });
    return storeAssistance(call, asked, offered);
  }),
];

function storeAssistance(
  { account }: Call,
  call: LiveCallRecord,
  assistance: CallAssistance,
): LiveCallRecord {
  // A new record replaces the old one in the map, so a call object read earlier does not change.
  const changed = { ...call, assistance };
  phoneOf(account).calls.set(call.id, changed);
  return changed;
}

/** Members of a shared account are invited by their membership. */
async function invitedActor({ sandbox, account, actor }: Call): Promise<string> {
  if (account === actor) return 'owner';
  const workspace = await workspaceStore(sandbox).load(account.id);
  const membership = workspace && activeMembershipOf(workspace.state, actor.id);
  // Someone without an active membership goes by their account id.
  return membership?.id ?? actor.id;
}

type Invitation = Pick<CallJoinRequest, 'id' | 'actor'> & { now: number };

function answered(
  state: CallAssistance,
  invitation: Invitation,
  { action, revision = state.revision }: Pick<z.infer<typeof JoinAnswer>, 'action' | 'revision'>,
): CallAssistance {
  const status = state.requests.find(({ id }) => id === invitation.id)?.status;
  if (action === 'join' || action === 'listen') {
    const speak = action === 'join';
    // The wish to speak or only listen is recorded first, and the steps then build on that state.
    const intended = setCallJoinIntent({ state, ...invitation, speak, revision });
    // Takes the steps after the present one up to the goal. Listening from "offered" goes through
    // "connecting" and "listening"; joining from "listening" goes through "introducing" and
    // "active". Someone already at or past the goal takes no step, and only the intent changes.
    return road
      .slice(
        road.indexOf(status ?? 'offered') + 1,
        road.indexOf(speak ? 'active' : 'listening') + 1,
      )
      .reduce(
        (reached, next) => transitionCallJoin({ state: reached, ...invitation, status: next }),
        intended,
      );
  }
  // Only an offer not yet taken up can be declined. Leaving, or declining after having started to
  // listen, withdraws the request.
  const ending = status === 'offered' && action !== 'leave' ? 'declined' : 'withdrawn';
  return transitionCallJoin({ state, ...invitation, status: ending });
}
