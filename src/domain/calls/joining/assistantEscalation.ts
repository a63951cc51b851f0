// Only a service runs this, never the app.

import { taggedError } from '../../base/taggedError';

/** The refusals speak to the assistant, which asks for its user on a call it placed for them. */
export class AssistantEscalationRejected extends taggedError('AssistantEscalationRejected')<{
  reason: 'invalid_reason' | 'not_delegated' | 'call_inactive' | 'dnd' | 'unavailable';
  message: string;
}> {}

/** Gives the reason to show the owner, its white space cleaned. */
export function decideAssistantEscalation(request: {
  reason: string;
  direction: string;
  mode: string;
  active: boolean;
  doNotDisturb: string;
  available: boolean;
}): string {
  const reason = request.reason.trim().replace(/\s+/g, ' ');
  if (!reason || reason.length > 240) {
    refuse('invalid_reason', 'Explain why your user needs to join in 240 characters or fewer.');
  }
  if (request.direction !== 'outgoing' || request.mode !== 'delegate') {
    refuse('not_delegated', 'Only an approved outbound assistant call can request your user.');
  }
  if (!request.active) refuse('call_inactive', 'The assistant call is no longer active.');
  if (request.doNotDisturb === 'active') {
    refuse('dnd', 'The user is unavailable under their current do not disturb policy.');
  }
  if (!request.available) refuse('unavailable', 'No user device is available to join this call.');
  return reason;
}

function refuse(reason: AssistantEscalationRejected['reason'], message: string): never {
  throw new AssistantEscalationRejected({ reason, message });
}
