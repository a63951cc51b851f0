import { z } from 'zod';
import { textLimit } from '../../base/textLimit';

import { decode } from '../../base/record';
import { RequestId } from '../../base/requestId';
import { taggedError } from '../../base/taggedError';
import type { AssistantZandleChoice } from './callBackOutcome';
import type { LiveCallRecord } from '../callRecord';

/** A quick reply asks for something to be done; any other text is to be said as it is. */
export function assistantZandleAction(text: string): AssistantZandleChoice {
  switch (text) {
    case 'Call back later':
      return 'call-back-later';
    case 'Take a message':
      return 'take-message';
    case 'One minute':
      return 'wait';
    default:
      return 'say';
  }
}

const OwnerReply = z.object({
  id: RequestId,
  text: z.string().min(1).check(textLimit(500)),
});

/** Something the owner has the assistant say to the caller. */
export type QueuedAssistantZandle = {
  /** The request id of the command that brought it. */
  id: string;
  callId: string;
  text: string;
  createdAt: number;
  /** "queued" and "sent" await their outcome; "accepted" is what the assistant took on. */
  status: string;
  /** Who sent it. */
  actor?: string;
};

export class AssistantZandleRejected extends taggedError('AssistantZandleRejected')<{
  message: string;
}> {}

/** Queues a reply. The same request again gives the reply it first made, whatever became of it. */
export function queueAssistantZandle(input: {
  id: unknown;
  text: unknown;
  call?: Pick<LiveCallRecord, 'id' | 'status' | 'assistantJoined' | 'assistantStatus'>;
  /** The reply already stored under this request id. */
  existing?: QueuedAssistantZandle;
  /** The stored replies, of any calls, that may still await their outcome. */
  pending: readonly QueuedAssistantZandle[];
  actor?: string;
  now: number;
}): QueuedAssistantZandle {
  const { call, existing, pending, actor, now } = input;
  const reply = decode(OwnerReply, { id: input.id, text: input.text });
  if (!reply) {
    throw new AssistantZandleRejected({
      message: 'Provide a message of up to 500 characters and a valid request ID.',
    });
  }
  const text = reply.text.trim();
  if (!text) {
    throw new AssistantZandleRejected({ message: 'Provide a message to say to the caller.' });
  }
  if (existing) {
    const repeated =
      existing.callId === call?.id && existing.text === text && existing.actor === actor;
    if (repeated) return existing;
    throw new AssistantZandleRejected({
      message: 'This request ID already belongs to a different message.',
    });
  }
  if (!call || !assistantHandles(call)) {
    throw new AssistantZandleRejected({
      message: 'The assistant is not currently handling this call.',
    });
  }
  if (pending.some((earlier) => earlier.callId === call.id && awaitsOutcome(earlier))) {
    throw new AssistantZandleRejected({
      message: "Wait for the previous message's outcome before sending another.",
    });
  }
  return {
    id: reply.id,
    callId: call.id,
    text,
    createdAt: now,
    status: 'queued',
    ...(actor !== undefined && { actor }),
  };
}

function assistantHandles(
  call: Pick<LiveCallRecord, 'status' | 'assistantJoined' | 'assistantStatus'>,
): boolean {
  return (
    (call.status === 'in-progress' || call.status === 'ringing') &&
    call.assistantJoined === true &&
    call.assistantStatus === 'active'
  );
}

function awaitsOutcome({ status }: QueuedAssistantZandle): boolean {
  return status === 'queued' || status === 'sent';
}
