import { type CallJoinRequest, isOpenCallJoin, type LiveCallRecord } from '@/domain';
import type { VoiceStatus } from '@/native';
import { assistantOnCall } from '../calls/assistantRole';
import { legIsUp } from './deviceCall';

export type RequestAction = {
  action: 'not-now' | 'listen' | 'reply' | 'join';
  enabled: boolean;
  /** Why it can't be taken, or that it has been. */
  reason?: string;
};

/** What the owner has to answer: a ring while the assistant is on the call, or its invitation. */
export type CallRequest = {
  kind: 'ring' | 'invitation';
  /** These two go back to the service with the answer to an invitation. */
  requestId?: string;
  revision?: number;
  reason: string;
  actions: RequestAction[];
  /** The assistant is bringing the owner in. */
  joining: boolean;
  status: 'ringing' | CallJoinRequest['status'];
};

/** The invitation that this person has neither turned down nor followed to its end. */
export function openRequest(
  { assistance }: LiveCallRecord,
  actor: string,
): CallJoinRequest | undefined {
  if (!assistance || assistance.phase === 'ended' || assistance.phase === 'human') return undefined;
  return assistance.requests.find((request) => request.actor === actor && isOpenCallJoin(request));
}

export function callRequest(
  call: LiveCallRecord,
  actor: string,
  voiceStatus?: VoiceStatus,
): CallRequest | undefined {
  if (call.transport === 'room' && legIsUp(voiceStatus)) return undefined;
  const ringsHere = voiceStatus === 'incoming';
  const open = openRequest(call, actor);
  if (open) return invitation(call, open, ringsHere);
  const ringsForAssistant = ringsHere && (call.assistantJoined || call.takeover);
  return ringsForAssistant ? ring(call) : undefined;
}

function ring(call: LiveCallRecord): CallRequest {
  return {
    kind: 'ring',
    reason: call.takeover?.reason?.trim() ?? '',
    actions: [
      offered('not-now'),
      barred('listen', "Listening first isn't available on this call. Join to hear it."),
      replyAction(call),
      offered('join'),
    ],
    joining: false,
    status: 'ringing',
  };
}

function invitation(
  call: LiveCallRecord,
  request: CallJoinRequest,
  ringsHere: boolean,
): CallRequest {
  const introducing = request.status === 'introducing';
  // A phone that still rings hasn't joined, whatever was asked of it: it may lack its microphone.
  const joining = introducing || (request.joinOnConnect === true && !ringsHere);
  return {
    kind: 'invitation',
    requestId: request.id,
    revision: call.assistance?.revision,
    reason: request.reason,
    actions: [
      introducing
        ? barred('not-now', 'Your assistant is already introducing you.')
        : offered('not-now'),
      listenAction(call, request, joining),
      replyAction(call),
      offered('join', !joining),
    ],
    joining,
    status: request.status,
  };
}

function listenAction(call: LiveCallRecord, request: CallJoinRequest, joining: boolean) {
  if (call.transport === 'room') {
    return barred('listen', "Listening first isn't available on this call. Join to speak.");
  }
  return request.status === 'listening'
    ? barred('listen', "You're listening.")
    : offered('listen', !joining);
}

function replyAction(call: LiveCallRecord): RequestAction {
  return assistantOnCall(call)
    ? offered('reply')
    : barred('reply', "Your assistant isn't on the call right now.");
}

function offered(action: RequestAction['action'], enabled = true): RequestAction {
  return { action, enabled };
}

function barred(action: RequestAction['action'], reason: string): RequestAction {
  return { action, enabled: false, reason };
}
