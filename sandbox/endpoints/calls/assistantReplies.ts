/*
 * Takes a reply the owner wants spoken and carries it out in two steps. The request has the domain
 * judge the reply, notes the choice on the call, stores the reply and sets an alarm; `passOn` then
 * settles it and has the assistant speak, take a message or see the caller off. Both steps share
 * the account's `repliesOf` map, where the settled reply replaces the queued one under the same
 * id.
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
import { perAccount } from '../../account';
import { setAlarm } from '../../clock';
import { post } from '../../endpoint';
import { phoneOf } from '../../phone';
import {
  assistantIsOn,
  change,
  hasEnded,
  type LiveCall,
  liveCallOf,
  recordOf,
} from './live/liveCall';
import { takeMessage } from './routing';
import { callerLeaves, nameForCallers } from './talk/conversations';
import { quickReplies } from './talk/scripts';
import { say } from './talk/speech';

/** How long the assistant takes to pass a reply on. */
const passingMs = 500;
/** How long "One minute" has the caller wait. */
const minuteMs = 60_000;

/** What the owner had the assistant say, by request id. */
export const repliesOf = perAccount(() => new Map<string, QueuedAssistantZandle>());

export const assistantReplyEndpoints = [
  post('/v1/calls/assistant-reply', ({ sandbox, account, actor, body }) => {
    const { callId, text, requestId } = (body ?? {}) as Record<string, string>;
    const { calls } = phoneOf(account);
    const replies = repliesOf(account);
    const call = calls.get(callId ?? '');
    const existing = replies.get(requestId ?? '');
    // `pending` holds each reply stored for the account, whichever call it was for and whether or
    // not it is settled, so the domain has to go by their status.
    const reply = queueAssistantZandle({
      id: requestId,
      text,
      call,
      existing,
      pending: [...replies.values()],
      actor: actor === account ? undefined : actor.id,
      now: Date.now(),
    });
    // A repeated request id skips this block. A second alarm would have the assistant say the same
    // reply twice.
    if (call && !existing) {
      const choice = assistantZandleAction(reply.text);
      calls.set(call.id, applyAssistantZandleChoice(call, reply.id, choice, reply.createdAt));
      replies.set(reply.id, reply);
      const live = liveCallOf({ sandbox, account }, call.id);
      // The minute counts from the request, not from the moment the assistant speaks: a reply sent
      // at 12:00:00.0 is said at 12:00:00.5, and the owner is due at 12:01:00.0.
      if (choice === 'wait') live.ownerDueAt = Date.now() + minuteMs;
      setAlarm(Date.now() + passingMs, () => passOn(live, reply));
    }
    return reply;
  }),
];

/** The assistant says the reply and sees to what it asks for, unless it has left the call meanwhile. */
function passOn(live: LiveCall, reply: QueuedAssistantZandle): void {
  // Asked when the alarm goes off, because the call may have ended or lost its assistant in the
  // meantime.
  const heard = !hasEnded(live) && assistantIsOn(live);
  const settled = { ...reply, status: heard ? 'accepted' : 'failed' };
  // Stored for a failed reply as well, which would otherwise stay queued.
  repliesOf(live.account).set(reply.id, settled);
  if (!heard) return;
  change(live, recordAssistantZandleAudio(recordOf(live), settled, Date.now()));
  const choice = assistantZandleAction(reply.text);
  // When `takeMessage` returns false, the code below says the quick reply for this choice instead.
  if (choice === 'take-message' && takeMessage(live)) return;
  const text = choice === 'say' ? reply.text : quickReplies[choice](nameForCallers(live));
  const tookMs = say(live, { by: 'assistant', text }, live.plan.wordByWord);
  if (choice === 'call-back-later') callerLeaves(live, tookMs);
}
