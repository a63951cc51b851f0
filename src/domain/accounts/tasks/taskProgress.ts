// Only a service runs this, never the app.

import type { LiveCallRecord } from '../../calls/callRecord';
import { isTerminalCallStatus } from '../../calls/callStatuses';
import {
  type OutboundTask,
  type OutboundTaskStatus,
  type TaskPhase,
  type TaskTimings,
  terminalTaskStatuses,
} from './outboundTask';

type TaskCall = Pick<LiveCallRecord, 'id' | 'status' | 'assistantOutcome' | 'error'>;

/**
 * The statuses in which someone has answered. They decide when an answer is stamped and when a
 * phase may change.
 */
const isTalking = (status: OutboundTaskStatus) => status === 'in_call' || status === 'wrapping_up';

/** A task follows the call of its last attempt. Any other update leaves it the same record. */
export function taskAfterCall(task: OutboundTask, call: TaskCall, at: number): OutboundTask {
  // A task without attempts gives undefined here, which matches no call.
  const attempt = task.attempts.at(-1);
  if (attempt?.callId !== call.id || terminalTaskStatuses.some((ended) => ended === task.status))
    return task;
  if (isTerminalCallStatus(call.status)) return afterEnd(task, call, at);

  const wasAnswered = attempt.answeredAt !== undefined;
  const status = liveStatus(task.status, call.status, wasAnswered);
  // Returning the same object shows that nothing changed, and `updatedAt` stays as it was.
  if (status === task.status) return task;
  const next = { ...task, status, updatedAt: at };
  if (wasAnswered || !isTalking(status)) return next;
  // The attempt gets its own answer time, while the timings keep the first one the task ever had.
  return {
    ...next,
    attempts: [...task.attempts.slice(0, -1), { ...attempt, answeredAt: at }],
    timings: { ...task.timings, answeredAt: task.timings.answeredAt ?? at },
  };
}

function liveStatus(
  current: OutboundTaskStatus,
  callStatus: string,
  wasAnswered: boolean,
): OutboundTaskStatus {
  // A task in wrapping_up stays there when its call reports in-progress again. An uncertain call
  // counts as talking only if it was answered before; otherwise it falls back to dialing below.
  if (callStatus === 'in-progress' || (callStatus === 'uncertain' && wasAnswered))
    return isTalking(current) ? current : 'in_call';
  if (callStatus === 'dispatching' || callStatus === 'uncertain') return 'dialing';
  // A provider's own word says nothing certain.
  return ['awaiting-client', 'ringing', 'connecting'].includes(callStatus) ? 'ringing' : current;
}

function afterEnd(before: OutboundTask, call: TaskCall, at: number): OutboundTask {
  const attempts = before.attempts.map((attempt) =>
    attempt.callId === call.id ? { ...attempt, status: call.status, endedAt: at } : attempt,
  );
  // A hold still running when the call ends is added to the total here.
  const task = { ...before, attempts, updatedAt: at, timings: offHold(before.timings, at) };
  // A completed call counts as answered even if no live update ever stamped the attempt.
  const answered =
    call.status === 'completed' ||
    attempts.some(({ callId, answeredAt }) => callId === call.id && answeredAt !== undefined);
  // Kept apart from `task`, because a task that is queued again must not carry an end time.
  const ended = { ...task, timings: { ...task.timings, endedAt: at } };

  // A requested cancel outranks every other ending and also stops a retry. After an answered call
  // the result stays pending.
  if (task.cancelRequestedAt !== undefined)
    return { ...ended, status: 'canceled', resultStatus: answered ? 'pending' : 'complete' };
  if (answered) return withFailure({ ...ended, status: answeredStatus(task, call) }, call);
  if (call.status !== 'busy' && call.status !== 'no-answer')
    return withFailure({ ...ended, status: 'failed', resultStatus: 'complete' }, call);
  // The attempt that just ended is already in the list: with maxAttempts 3, the task is queued
  // again after the first and second, but not after the third. A backoff of 5 minutes puts the
  // next one at `at` + 300,000.
  if (task.retry && attempts.length < task.retry.maxAttempts) {
    return { ...task, status: 'queued', nextAttemptAt: at + task.retry.backoffMinutes * 60_000 };
  }
  return {
    ...ended,
    status: call.status === 'busy' ? 'busy' : 'no_answer',
    resultStatus: 'complete',
  };
}

/**
 * The assistant's own verdict comes first unless it is "completed"; then the way the call ended
 * decides. "refused" and "unreachable" both become failed.
 */
function answeredStatus({ end }: OutboundTask, { assistantOutcome }: TaskCall): OutboundTaskStatus {
  if (end && end.outcome !== 'completed')
    return end.outcome === 'voicemail' ? 'voicemail' : 'failed';
  if (assistantOutcome === 'interrupted') return 'interrupted';
  return assistantOutcome === 'ended_by_safety' ? 'failed' : 'completed';
}

function withFailure(task: OutboundTask, call: TaskCall): OutboundTask {
  const failure = failureText(task, call);
  return failure === undefined ? task : { ...task, failure };
}

function failureText({ status, end }: OutboundTask, { assistantOutcome, error }: TaskCall) {
  if (status === 'interrupted')
    return 'The assistant lost its connection to the call and could not reconnect.';
  if (assistantOutcome === 'ended_by_safety') return 'A safety filter ended the call.';
  if (assistantOutcome === 'budget_reached') return "The call reached the task's maximum duration.";
  // The assistant's reason is preferred to the call's error. Other statuses get no text here,
  // though the checks above can give one to a completed task whose call reached its budget.
  return status === 'failed' ? (end?.reason ?? error ?? 'The call could not connect.') : undefined;
}

/**
 * Outside a conversation, or when the phase is unchanged, the same record comes back.
 */
export function taskWithPhase(task: OutboundTask, phase: TaskPhase, at: number): OutboundTask {
  if (task.phase === phase || !isTalking(task.status)) return task;
  // The old hold is closed before a new one may open. `humanAt` keeps the first time a person was
  // reached, however often the phase returns.
  const timings = {
    ...offHold(task.timings, at),
    ...(phase === 'on_hold' && { holdStartedAt: at }),
    ...(phase === 'with_human' && { humanAt: task.timings.humanAt ?? at }),
  };
  return { ...task, phase, updatedAt: at, timings };
}

/**
 * Takes `holdStartedAt` out of the timings, so one hold cannot be added twice. A hold from 10,000
 * to 15,000 turns holdMs 2,000 into 7,000. With no hold running, the infinite default makes the
 * difference negative and adds 0.
 */
function offHold({ holdStartedAt = Infinity, ...timings }: TaskTimings, at: number): TaskTimings {
  return { ...timings, holdMs: timings.holdMs + Math.max(0, at - holdStartedAt) };
}
