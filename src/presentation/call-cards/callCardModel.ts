/*
 * Turns a call record into the title, look, note and actions of its card. A dropped call leaves
 * early through `droppedCard`. For any other, `callCardModel` settles first whether the call is
 * live and then whether it needs attention, and most of the card follows from these two. Both
 * paths take their texts from `wording`, so the spoken form begins with the title that is shown.
 */
import { callChannelLabel, isReachableNumber } from '@/domain';
import {
  assistantActivity,
  assistantOutcomeDetail,
  hasCallError,
} from '../calls/assistantActivity';
import { assistantHandled, tookMessage, whyOwnerMissed } from '../calls/assistantRole';
import { callConnected, callHasEnded, callIsLive, missedCallStatuses } from '../calls/callStatus';
import {
  callDrop,
  type DropMark,
  droppedCallSeconds,
  droppedCallTitle,
} from '../calls/droppedCalls';
import type { PresentedCall } from '../calls/presentedCall';
import { callStatusText, callTitle } from '../previews/callPresentation';
import { meetingTranscriptNotice } from '../transcript/transcriptState';
import { dateFormatter } from '../words/dates';
import { callDuration, spokenDuration } from '../words/durations';
import { joinPresent } from '../words/phrases';
import { callDetailsLabel, callSummary, NO_REQUEST_SUMMARY } from './callMaterial';

type Look = {
  glyph: 'wifi_off' | 'graphic_eq' | 'call_received' | 'call_made' | 'call_missed';
  tone: 'labelSecondary' | 'assistant' | 'destructive';
};

/** A call as its card in a conversation and the header of its details show it. */
export type CallCardModel = Look & {
  title: string;
  details: string;
  duration?: string;
  /** When a dropped call ended. */
  ended?: string;
  attention: boolean;
  live: boolean;
  summary?: string;
  note?: string;
  callBack: boolean;
  /** The assistant's task. */
  asked?: string;
  spoken: string;
  /** Why the assistant answered. */
  why?: string;
};

export function callCardModel(call: PresentedCall, online: boolean): CallCardModel {
  // A drop is looked for before the status is, since that may still say 'ringing' for a call that
  // is gone, and the card would then appear live.
  const drop = callDrop(call);
  if (drop) return droppedCard(call, drop);
  const live = !call.meeting && callIsLive(call.status);
  // A live call never needs attention, so an error while it runs doesn't mark its card.
  const attention = !live && needsAttention(call);
  // Zero seconds stand for no duration: a missed call shows none, whatever its record holds.
  const seconds = !attention && callHasEnded(call.status) ? call.durationSeconds : 0;
  const why = !live && assistantHandled(call) ? whyOwnerMissed(call) : undefined;
  // For the note, an outcome detail such as that of a failed transfer goes before `noteOf`, which
  // is asked only when there is none.
  return {
    ...wording(call, callWord(call, attention, live), seconds),
    ...lookOf(call, attention),
    attention,
    live,
    note: assistantOutcomeDetail(call) || noteOf(call, live, online),
    callBack:
      !call.meeting &&
      attention &&
      call.status !== 'uncertain' &&
      isReachableNumber(call.destination),
    why: why && whyAssistantAnswered[why],
  };
}

export function callCardLabel(model: CallCardModel, lineLabel?: string, extra?: string): string {
  return joinPresent([model.spoken, lineLabel && `${lineLabel} line`, extra], ', ');
}

const whyAssistantAnswered = {
  'tried-to-answer': 'You tried to answer; the assistant took the call.',
  'not-rung': "Your phone didn't ring, so your assistant answered.",
};

function droppedCard(call: PresentedCall, drop: DropMark): CallCardModel {
  // A dropped card doesn't ask for attention, so unless the connection was lost it looks like an
  // ordinary call, without the destructive tone.
  const look: Look = drop.lostConnection
    ? { glyph: 'wifi_off', tone: 'labelSecondary' }
    : lookOf(call, false);
  const clock = dateFormatter({ hour: 'numeric', minute: '2-digit' }, 'en-US');
  return {
    ...wording(call, droppedCallTitle(drop), droppedCallSeconds(call, drop)),
    ...look,
    ended: callHasEnded(call.status) ? `The call ended at ${clock.format(drop.at)}.` : undefined,
    attention: false,
    live: false,
    note: assistantOutcomeDetail(call),
    callBack: isReachableNumber(call.destination),
  };
}

function wording(call: PresentedCall, word: string, seconds: number) {
  const title = joinPresent([word, callChannelLabel(call)]);
  return {
    title,
    details: callDetailsLabel(call),
    duration: callDuration(seconds),
    summary: callSummary(call),
    asked: (call.assistant && call.objective?.trim()) || undefined,
    spoken: joinPresent([title, spokenDuration(seconds)], ', '),
  };
}

/**
 * A missed status counts only for a call without the assistant. Errors and the statuses 'failed'
 * and 'uncertain' count with it too.
 */
function needsAttention(call: PresentedCall): boolean {
  return (
    hasCallError(call) ||
    call.status === 'failed' ||
    call.status === 'uncertain' ||
    (!call.assistant && missedCallStatuses.has(call.status))
  );
}

/**
 * The order matters: a meeting keeps its title whatever its status, and an assistant's call never
 * reads 'Missed call'. Without either, an incoming call that needs attention is a missed one,
 * while an outgoing one tells its status.
 */
function callWord(call: PresentedCall, attention: boolean, live: boolean): string {
  if (call.meeting) return 'Meeting notes';
  if (call.assistant) {
    return !attention && !live && leftMessage(call) ? 'Assistant took a message' : callTitle(call);
  }
  if (attention) return call.incoming ? 'Missed call' : callStatusText(call);
  return call.error ? 'Call failed' : callTitle(call);
}

/** Where a record doesn't say what came of the call, or not clearly, a message is assumed. */
export function leftMessage(call: PresentedCall): boolean {
  // A message known to be taken outweighs the rest: with the outcome 'left', a call the owner
  // ended still reads 'Assistant took a message'.
  if (tookMessage(call)) return true;
  const handled = call.incoming && assistantHandled(call);
  return handled && call.endReason !== 'owner-ended' && !leftNothing(call);
}

function leftNothing(call: PresentedCall): boolean {
  // Either sign will do, the recorded outcome or the fixed summary, but only for an incoming call
  // that connected.
  const nothing = call.messageOutcome === 'none' || call.summary.trim() === NO_REQUEST_SUMMARY;
  return call.incoming && callConnected(call) && nothing;
}

function lookOf({ assistant, incoming }: PresentedCall, attention: boolean): Look {
  if (assistant) return { glyph: 'graphic_eq', tone: 'assistant' };
  const tone = attention ? 'destructive' : 'labelSecondary';
  if (!incoming) return { glyph: 'call_made', tone };
  return { glyph: attention ? 'call_missed' : 'call_received', tone };
}

function noteOf(call: PresentedCall, live: boolean, online: boolean): string | undefined {
  if (call.meeting) return meetingTranscriptNotice(call);
  if (!call.assistant) return undefined;
  if (live) return assistantActivity(call, !online).title;
  // This comes before the check for a message, so a call the owner cut short isn't put down to a
  // caller who left none. With the label 'You' it reads 'You ended the call.'
  if (call.endReason === 'owner-ended') {
    return `${call.endedByLabel || 'The owner'} ended the call.`;
  }
  return leftNothing(call) ? 'They didn’t leave a message.' : undefined;
}
