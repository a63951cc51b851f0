/*
 * Chooses what the details say of a call's outcome by trying cases in a fixed order: a summary, a
 * summary in the making, the assistant's outcome, and last a plain status label. The first that
 * fits returns, so a call with a summary shows neither headline nor error. `callStateLabel` words
 * the last case and can also be called by itself.
 */
import {
  assistantActivity,
  assistantOutcomeDetail,
  callIsLive,
  callStatusWords,
  callSummary,
  leftMessage,
  savedRevision,
  type AssistantActivity,
  type PresentedCall,
} from '@/presentation';

/** What the details say of how a call went: its summary, or the best there is in place of one. */
export type CallOutcome = {
  summary?: string;
  headline?: { text: string; spoken: string; tone: 'assistant' | 'label' };
  note?: string;
  alert?: boolean;
};

const STILL_TO_COME = 'The outcome will appear when the call ends.';

const activityNotes: Record<AssistantActivity['state'], string> = {
  remembered: 'Reconnect to see the latest call outcome.',
  active: STILL_TO_COME,
  connecting: STILL_TO_COME,
  takenOver: STILL_TO_COME,
  failed: 'No outcome was saved.',
  ended: 'No message was left.',
};

const UPDATING =
  'Updating the transcript and summary. The last saved version remains visible while this revision processes.';

export function callOutcome(call: PresentedCall, online: boolean): CallOutcome {
  const { status, error } = call;
  const summary = callSummary(call);
  const processing = call.postCallStatus === 'processing';
  if (summary) return { summary, note: processing && savedRevision(call) ? UPDATING : undefined };
  if (processing) return { note: 'Creating a summary from the full recording.' };
  if (call.assistant) {
    const { state, title, label } = assistantActivity(call, !online);
    // "No message was left." would contradict a call that ended with one, so that call gets no
    // stock note. A detail from `assistantOutcomeDetail` goes before either.
    const note = state === 'ended' && leftMessage(call) ? undefined : activityNotes[state];
    return {
      headline: { text: title, spoken: `Assistant outcome: ${label}`, tone: 'assistant' },
      note: assistantOutcomeDetail(call) || note,
      alert: state === 'failed' && Boolean(error),
    };
  }
  if (!callIsLive(status)) return { note: error };
  const text = callStateLabel(status, error);
  return { headline: { text, spoken: `Call outcome: ${text}`, tone: 'label' }, note: error };
}

export function callStateLabel(status: string, error?: string): string {
  // An error outranks the status: a call still marked live reads "Call failed" once it has one.
  if (error) return 'Call failed';
  // Nobody is being called yet.
  if (status === 'awaiting-client') return callStatusWords[status]!;
  if (callIsLive(status)) return 'Call in progress';
  // Not live from here on: "busy" gives "No conversation took place", and a status outside the
  // list gives "No notes were saved".
  return ['no-answer', 'busy', 'canceled', 'cancelled'].includes(status)
    ? 'No conversation took place'
    : 'No notes were saved';
}
