/*
 * Decides whether the assistant may be added to a running call, starting from an unknown value
 * that is decoded against the schema. The checks go from owner to enabled line to call state, and
 * the first that fails throws, so reordering them changes which message a request with several
 * faults gets.
 */
import { z } from 'zod';

import { decode } from '../../base/record';
import { AssistantUnavailable, InvalidRoutingContext } from '../incomingCallRoute';

export const AssistantJoinContext = z.object({
  requestedByOwner: z.boolean(),
  assistantEnabled: z.boolean(),
  callState: z.enum(['connecting', 'ringing', 'active', 'ending', 'ended']),
  alreadyJoined: z.boolean(),
});
export type AssistantJoinContext = z.infer<typeof AssistantJoinContext>;

export type AssistantJoinDecision = { action: 'already_joined' } | { action: 'join_maravel' };

/** Whether the owner may add the assistant to a call that has already started. */
export function decideAssistantJoin(value: unknown): AssistantJoinDecision {
  const context = decode(AssistantJoinContext, value);
  if (!context) {
    throw new InvalidRoutingContext({ message: 'The assistant join request is invalid.' });
  }
  if (!context.requestedByOwner) {
    throw new InvalidRoutingContext({
      message: 'Only the owner can add Maravel to an ongoing call.',
    });
  }
  if (!context.assistantEnabled) {
    throw new AssistantUnavailable({ message: 'Maravel is not enabled for this line.' });
  }
  if (context.callState === 'ending' || context.callState === 'ended') {
    throw new InvalidRoutingContext({
      message: 'Maravel can only join a call that is still in progress.',
    });
  }
  // Having joined before is an answer and no error, so a repeated request is harmless. It is
  // looked at last: with callState 'ended' and alreadyJoined true the function has already thrown.
  return { action: context.alreadyJoined ? 'already_joined' : 'join_maravel' };
}
