/*
 * Takes a sentence that the owner wants said on a call, queues it by request id, and half a second
 * later marks it accepted or failed. The domain functions check the request and work out its
 * effect on the call record; this code stores both results. The call is looked up twice, once on
 * queueing and once on passing on, because it may end in between.
 */
import {
  assistantZandleAction,
  type QueuedAssistantZandle,
  queueAssistantZandle,
} from '@/domain/calls/assistant/assistantZandle';
import {
  applyAssistantZandleChoice,
  recordAssistantZandleAudio,
} from '@/domain/calls/assistant/callBackOutcome';
import { isTerminalCallStatus } from '@/domain/calls/callRecord';
import { upsertTranscriptSegment } from '@/domain/calls/transcript/transcripts';
import { type Account, perAccount } from '../account';
import { post } from '../endpoint';
import { phoneOf } from '../phone';

/** How long the assistant takes to pass a reply on. */
const passingMs = 500;

/** What the owner had the assistant say, by request id. */
const repliesOf = perAccount(() => new Map<string, QueuedAssistantZandle>());

export const assistantReplyEndpoints = [
  post('/v1/calls/assistant-reply', ({ account, actor, body }) => {
    const { callId, text, requestId } = (body ?? {}) as Record<string, string>;
    const { calls } = phoneOf(account);
    const replies = repliesOf(account);
    const call = calls.get(callId ?? '');
    const existing = replies.get(requestId ?? '');
    const reply = queueAssistantZandle({
      id: requestId,
      text,
      call,
      existing,
      pending: [...replies.values()],
      actor: actor === account ? undefined : actor.id,
      now: Date.now(),
    });
    // A request id that is already held starts no second timer, so a repeated request is not
    // spoken twice.
    if (call && !existing) {
      const choice = assistantZandleAction(reply.text);
      calls.set(call.id, applyAssistantZandleChoice(call, reply.id, choice, reply.createdAt));
      replies.set(reply.id, reply);
      // A waiting reply does not keep the process alive.
      setTimeout(() => passOn(account, reply), passingMs).unref();
    }
    return reply;
  }),
];

/** The assistant says the reply, unless the call has ended meanwhile. */
function passOn(account: Account, reply: QueuedAssistantZandle): void {
  const { calls } = phoneOf(account);
  const call = calls.get(reply.callId);
  const heard = call !== undefined && !isTerminalCallStatus(call.status);
  const settled = { ...reply, status: heard ? 'accepted' : 'failed' };
  // Stored before the early return, so a reply that came too late is kept as failed.
  repliesOf(account).set(reply.id, settled);
  if (!heard) return;
  const now = Date.now();
  const told = recordAssistantZandleAudio(call, settled, now);
  // The time counts from the call's creation: a call created at 10000 with the reply passed on at
  // 14500 gives 4500.
  const segment = {
    id: `reply:${reply.id}`,
    speaker: 'assistant',
    text: reply.text,
    startedAtMs: now - call.createdAt,
  };
  // Without capture the call is still updated, but the words stay out of its transcript.
  calls.set(call.id, told.capture ? upsertTranscriptSegment(told, segment) : told);
}
