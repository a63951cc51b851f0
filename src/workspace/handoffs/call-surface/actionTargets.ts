/*
 * Translates the button ids of the call card into join responses or held actions, and tells from
 * the current call record whether they are still allowed. Both checks first require that the call
 * is still with the assistant.
 */
import { ownerTakeoverAvailable, type LiveCallRecord } from '@/domain';
import type { CallSurfaceAction } from '@/native';
import { serviceNow } from '@/platform/serviceClock';
import { callHasEnded } from '@/presentation';
import { assistantTakesReplies, surfaceReplies, type CallJoinAction } from '@/voice';

// What a button of the card means, and whether its call still allows that.

type ActionId = CallSurfaceAction['action'];

export type HeldCallAction = { kind: 'takeover' } | { kind: 'reply'; text: string };

/**
 * Takeover and replies are missing here, so they give undefined and are left to heldCallAction.
 */
const joinResponses: Partial<Record<ActionId, CallJoinAction>> = {
  join: 'join',
  listen: 'listen',
  notNow: 'handle',
};

const answerable: readonly string[] = ['offered', 'connecting', 'uncertain', 'listening'];

export function callJoinResponse(action: ActionId): CallJoinAction | undefined {
  return joinResponses[action];
}

export function heldCallAction(action: ActionId): HeldCallAction | undefined {
  if (action === 'takeover') return { kind: 'takeover' };
  // The id carries the place in the list: reply:0 is the first text, and a place beyond the end
  // gives undefined.
  const text = surfaceReplies.find((_, place) => action === `reply:${place}`);
  return text && { kind: 'reply', text };
}

function isWithAssistant({ status, participation, assistance }: LiveCallRecord): boolean {
  const handedOver = assistance?.phase === 'ended' || assistance?.phase === 'human';
  return !callHasEnded(status) && participation !== 'owner_active' && !handedOver;
}

/**
 * The request must be addressed to this actor, and its time is measured by the service's clock,
 * not the phone's.
 */
export function allowsJoinResponse(
  call: LiveCallRecord,
  requestId: string,
  actor: string,
): boolean {
  const request = call.assistance?.requests.find(({ id }) => id === requestId);
  return (
    isWithAssistant(call) &&
    request?.actor === actor &&
    request.until > serviceNow() &&
    answerable.includes(request.status)
  );
}

/**
 * A reply needs only an assistant that takes replies; a takeover is also refused when one is
 * already recorded.
 */
export function allowsHeldAction(call: LiveCallRecord, { kind }: HeldCallAction): boolean {
  if (!isWithAssistant(call) || !assistantTakesReplies(call)) return false;
  return kind === 'reply' || (!call.takeover && ownerTakeoverAvailable(call));
}
