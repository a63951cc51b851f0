/*
 * Puts requests of several members through authorizeWorkspaceVizezRequest against the family
 * fixture and compares the result, either allowed or the sentence of the refusal. A small map
 * answers the lookups of calls and texts. A separate test covers how authorizedRequestBody
 * rewrites the body of a call control.
 */
import { family, outcomeOf } from './family.fixture';
import {
  authorizedRequestBody,
  authorizeWorkspaceVizezRequest,
  type WorkspaceActivity,
} from './workspaceVizezRequest';

/**
 * Keys join kind and id, as the lookup below builds them. The call mia-call lies at 40, within the
 * ended allocation mia-before, and olga-sent alone names the member who started it.
 */
const activities = new Map<string, WorkspaceActivity>([
  ['call shared-call', { allocationId: 'shared-now', occurredAt: 40 }],
  ['call mia-call', { allocationId: 'mia-before', occurredAt: 40 }],
  ['call max-call', { allocationId: 'max-now', occurredAt: 60 }],
  ['message max-text', { allocationId: 'max-now', occurredAt: 60 }],
  [
    'message olga-sent',
    { allocationId: 'shared-now', occurredAt: 60, actorMembershipId: 'olga-here' },
  ],
]);

function outcome(actor: string, request: string, body: Record<string, unknown> = {}): string {
  const [method = '', path] = request.split(' ');
  // The kind is part of the key, so the request id olga-sent finds a message but no call: mia is
  // refused it for a new text and allowed it for a new call.
  const record = (kind: string, id: string) => activities.get(`${kind} ${id}`);
  return outcomeOf(() => {
    const asked = { state: family, actor, method, path: `/v1/${path}`, body, record };
    const member = authorizeWorkspaceVizezRequest(asked);
    // The request runs on behalf of the membership given back, so being let through is not enough:
    // it must be the caller's own.
    return member.ownerAccountId === actor ? 'allowed' : 'allowed as somebody else';
  });
}

const notHere = 'This action is not available in a family or business.';
const noActivity = 'This activity is not available to you.';
const unchangeable = 'This activity cannot be changed here.';
const notYourLine = 'This line allocation is not available to you.';
const noSetting = 'Your role cannot change this account setting.';
const noLine = 'Choose a number assigned to you in this account.';

// A role doesn't open a line: adam may test redirects on home but not on mobile. Two different
// call ids are refused before either is looked up, even where max may use both calls. Without a
// call id, calls/end names no record and falls through to the settings check, which refuses it.
// The name constructor is one that plain objects inherit, and it must be refused just as contacts
// is.
test.each([
  ['lena', 'GET workspace', {}, 'This account is no longer available to you.'],
  ['mia', 'GET workspace', {}, 'allowed'],
  ['mia', 'GET contacts', {}, notHere],
  ['mia', 'GET constructor', {}, notHere],

  // A call that happened while the line was hers stays open to her; changing it needs the line.
  ['mia', 'GET calls/mia-call/recording/mixed', {}, 'allowed'],
  ['mia', 'POST calls/mia-call/recording/delete', {}, notYourLine],
  ['max', 'GET calls/mia-call/recording/mixed', {}, notYourLine],
  ['max', 'POST calls/max-call/recording/delete', {}, 'allowed'],
  ['max', 'POST calls/max-call/recording/mixed', {}, unchangeable],
  ['max', 'GET calls/max-call/review', {}, unchangeable],
  ['olga', 'GET calls/unknown/recording/mixed', {}, noActivity],
  ['max', 'GET messages/max-text/media/0', {}, 'allowed'],
  ['mia', 'GET messages/max-text/media/0', {}, notYourLine],

  ['max', 'POST calls/end', { id: 'max-call' }, 'allowed'],
  ['max', 'POST calls/join', { callId: 'max-call' }, 'allowed'],
  ['max', 'POST calls/end', { callId: 'max-call', id: 'max-call' }, 'allowed'],
  ['max', 'POST calls/end', { callId: 'max-call', id: 'mia-call' }, noActivity],
  ['max', 'POST calls/end', { callId: 'max-call', id: 'shared-call' }, noActivity],
  ['olga', 'POST calls/end', {}, noSetting],

  ['mia', 'POST messages', { lineId: 'home' }, 'allowed'],
  ['mia', 'POST messages', { lineId: 'mobile' }, notYourLine],
  ['mia', 'POST messages', { lineId: 'office' }, noLine],
  ['mia', 'POST messages', {}, noLine],
  [
    'mia',
    'POST messages',
    { lineId: 'home', requestId: 'olga-sent' },
    'This request belongs to another member.',
  ],
  ['olga', 'POST messages', { lineId: 'home', requestId: 'olga-sent' }, 'allowed'],
  ['mia', 'POST calls', { lineId: 'home', requestId: 'olga-sent' }, 'allowed'],

  [
    'mia',
    'POST lines/redirected-numbers/test',
    { lineId: 'home' },
    'Only owners and admins can test redirects.',
  ],
  ['adam', 'POST lines/redirected-numbers/test', { lineId: 'home' }, 'allowed'],
  ['adam', 'POST lines/redirected-numbers/test', { lineId: 'mobile' }, notYourLine],

  ['mia', 'POST contacts', {}, 'allowed'],
  ['mia', 'POST numbers/search', {}, noSetting],
  ['adam', 'POST numbers/search', {}, 'allowed'],
  ['olga', 'POST account/delete', {}, noSetting],
  ['adam', 'POST numbers/draft', {}, 'allowed'],
  ['adam', 'POST numbers/draft', { expectedMembershipId: 'adam-here' }, 'allowed'],
  [
    'adam',
    'POST numbers/draft',
    { expectedMembershipId: 'adam-before' },
    'These number choices belong to a membership that is no longer active.',
  ],
])('%s, %s %j: %s', (person, request, body, expected) => {
  expect(outcome(person, request, body)).toBe(expected);
});

test('a control is carried out on the call it was checked for', () => {
  // The id is an array, not text, so it doesn't count as a second call; the checked callId
  // replaces it and the digit stays.
  const body = { callId: 'max-call', id: ['mia-call'], digit: '5' };
  expect(authorizedRequestBody('/v1/calls/dtmf', body)).toEqual({
    callId: 'max-call',
    id: 'max-call',
    digit: '5',
  });
  // A path that is no call control gets the very same object back, not a copy.
  expect(authorizedRequestBody('/v1/contacts', body)).toBe(body);
});
