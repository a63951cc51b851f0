/*
 * Answers requests to the phone of a shared account by running the personal endpoints on that
 * account. answerMember loads the workspace's document and has the request authorized before it
 * acts. The workspace and its sync are cut for the member, while other permitted paths go back
 * through the sandbox under their personal name. New texts pass through sendText, which claims the
 * conversation first and signs the stored text afterwards.
 */
import type {
  SharedWorkspaceState,
  WorkspaceMembership,
} from '@/domain/accounts/workspaces/sharedWorkspace';
import {
  authorizedRequestBody,
  authorizeWorkspaceVizezRequest,
} from '@/domain/accounts/workspaces/workspaceVizezRequest';
import { isPlainObject } from '@/domain/base/plainObject';
import { normalizeDestination } from '@/domain/calls/destinationRules';
import { refused } from '@/domain/calls/liveError';
import { acceptTextInput } from '@/domain/calls/outgoing/outgoingText';
import type { Account } from '../../account';
import { type Call, get, post } from '../../endpoint';
import { phoneOf } from '../../phone';
import { activityLookup, noteStarter } from './activities';
import { memberChanges } from './memberSync';
import { memberWorkspace } from './memberWorkspace';
import { workspaceStore } from './store';
import { claimThread } from './threadClaims';

type Body = Readonly<Record<string, unknown>>;

/** The phone of a shared account: the personal endpoints, each behind the rights of the member. */
export const sharedPhoneEndpoints = [
  get('/v1/workspaces/:id/vizez/*', answerMember),
  post('/v1/workspaces/:id/vizez/*', answerMember),
];

async function answerMember(call: Call): Promise<unknown> {
  const { sandbox, actor, method, params } = call;
  const document = await workspaceStore(sandbox).load(params.id ?? '');
  if (!document) throw refused(403, 'This account is no longer available to you.');
  const { state } = document;
  const shared = sandbox.account(state.id);
  // /v1/workspaces/w1/vizez/messages becomes /v1/messages here, and rights are judged by this
  // shorter path.
  const path = `/v1/${params.rest}`;
  // A body that isn't a plain object counts as empty.
  const received = isPlainObject(call.body) ? call.body : {};
  const record = activityLookup(shared, state);
  const member = authorizeWorkspaceVizezRequest({
    state,
    actor: actor.id,
    method,
    path,
    body: received,
    record,
  });

  if (path === '/v1/workspace') return memberWorkspace(shared, state, member);
  if (path === '/v1/sync') {
    return memberChanges(shared, state, member, call.query.get('cursor') ?? '');
  }
  // Whatever lists records must be cut for its reader. The app reads the workspace instead.
  if (path === '/v1/calls/invitations') throw refused(404, 'Read the workspace of this account.');

  const body = authorizedRequestBody(path, received);
  // Runs with the body that authorizedRequestBody returned, not the one received, and with the
  // shared account in place of the caller's.
  const run = () => sandbox.answer({ ...call, path, account: shared, body });
  if (method === 'GET') return run();
  const { requestId } = body;
  // The id of the request is noted as that of the call, under which activityLookup later finds the
  // starter.
  if (path === '/v1/calls' && typeof requestId === 'string') {
    noteStarter(shared, 'call', requestId, member.id);
  }
  return path === '/v1/messages' ? sendText(shared, state, member, body, run) : run();
}

async function sendText(
  shared: Account,
  state: SharedWorkspaceState,
  member: WorkspaceMembership,
  body: Body,
  send: () => Promise<unknown>,
): Promise<unknown> {
  const { lines, messages } = phoneOf(shared);
  const { requestId, lineId, to, destinationCountry } = acceptTextInput(body);
  // A repeat is answered as before, whoever has the conversation by now.
  if (messages.has(requestId)) return send();

  // Without a country in the text, that of the line is used. On a US line, (202) 555-0101 becomes
  // +12025550101, so both spellings meet the same claim.
  const peer = normalizeDestination(to, destinationCountry ?? lines.get(lineId)?.country).number;
  const takeOver = body.takeOver === true;
  noteStarter(shared, 'message', requestId, member.id);
  // Claimed before sending: if another member has the conversation, this throws and nothing is
  // sent.
  const release = claimThread(shared, state, member.ownerAccountId, { lineId, peer, takeOver });
  let answer: unknown;
  try {
    answer = await send();
  } catch (error) {
    // A text that failed must not keep the conversation, so the claim goes back to what it was.
    release();
    throw error;
  }
  // Looked up again because sending is what stores the text. A signed copy then replaces it, and
  // the sender gets that copy as the answer.
  const sent = messages.get(requestId);
  if (!sent) return answer;
  const signed = { ...sent, senderMembershipId: member.id };
  messages.set(requestId, signed);
  return signed;
}
