/*
 * Sums up a call in one line for a list, choosing among dropped, ended, doubtful and live calls in
 * that order. Ended and live calls then split by whether the assistant handled them, and an ended
 * assistant call may gain a note on why the owner missed it. The result depends on the moment
 * passed in as well as on the call, so callPreviewChangesAt gives the time at which a line worked
 * out earlier goes stale. previewStatus takes such a line back and derives the activity wording
 * from it.
 */
import { onPhoneClock } from '@/platform/serviceClock';
import { intakeQuote } from '../callers/intake';
import {
  assistantOwnerTransferFailed,
  ownerTransferFailureDetail,
} from '../calls/assistantActivity';
import {
  assistantHandled,
  assistantIsActive,
  tookMessage,
  whyOwnerMissed,
} from '../calls/assistantRole';
import { callIsLive, connectedCallStatuses, missedCall } from '../calls/callStatus';
import {
  callDrop,
  type DropMark,
  droppedCallSeconds,
  droppedCallTitle,
} from '../calls/droppedCalls';
import type { PresentedCall } from '../calls/presentedCall';
import { callDuration } from '../words/durations';
import { joinPresent } from '../words/phrases';
import {
  ASSISTANT_ON_CALL,
  callPresentation,
  callStatusText,
  NEEDS_CHECKING,
} from './callPresentation';
import { previewLine, type PreviewLine } from './previewLine';

export function callPreviewLine(call: PresentedCall, now: number): PreviewLine {
  const drop = callDrop(call);
  if (drop) return droppedLine(call, drop);
  const handled = assistantHandled(call);
  if (!callIsLive(call.status)) {
    return handled ? withNote(call, assistantLine(call, now)) : directLine(call, now);
  }
  // The limit is inclusive, so a line worked out exactly at the moment callPreviewChangesAt
  // returns already has the new wording. The resulting line is not marked live, and previewStatus
  // relies on that.
  if (call.unverified || now >= liveUntil(call)) {
    return previewLine(handled ? 'assistant' : directionGlyph(call), NEEDS_CHECKING);
  }
  return handled ? liveAssistantLine(call) : liveDirectLine(call);
}

/** The one moment at which a call's preview changes without the call changing, if there is one. */
export function callPreviewChangesAt(call: PresentedCall): number | undefined {
  // A live call changes when its maximum length runs out. An ended one changes when its recording
  // expires, because 'Recorded' then drops out of the line.
  return callIsLive(call.status) ? liveUntil(call) : call.recording?.expiresAt;
}

/** What a row's activity says of a call. */
export function previewStatus(call: PresentedCall, line: PreviewLine): string {
  // A live status with a line that isn't live, and no drop, means callPreviewLine found the call
  // in doubt. callStatusText takes no time and can't see that the limit has passed, so the line's
  // own text is used instead.
  const stale = callIsLive(call.status) && !line.live && !callDrop(call);
  return stale ? line.text : callStatusText(call);
}

/** No call lasts longer: one that still reads as live has lost its ending. */
const liveUntil = (call: PresentedCall) =>
  onPhoneClock(call.createdAt) + call.maxDurationSeconds * 1000;

const directionGlyph = (call: PresentedCall) => (call.incoming ? 'incoming' : 'outgoing');

function droppedLine(call: PresentedCall, drop: DropMark): PreviewLine {
  // The raw seconds are kept for lostDurationSeconds while the text gets the worded form: 90.5
  // seconds reads 'Lost connection · 1 min'.
  const seconds = droppedCallSeconds(call, drop);
  const text = joinPresent([droppedCallTitle(drop), callDuration(seconds)]);
  return drop.lostConnection
    ? previewLine('lostConnection', text, { lostDurationSeconds: seconds })
    : previewLine(directionGlyph(call), text);
}

function liveDirectLine(call: PresentedCall): PreviewLine {
  // The start time is set only for connected statuses, so a ringing call carries none. If the
  // answer time is absent, counting starts from the call's creation.
  return previewLine(directionGlyph(call), callStatusText(call), {
    live: true,
    ...(connectedCallStatuses.has(call.status) && {
      liveStartedAt: call.answeredAt ?? call.createdAt,
    }),
  });
}

function liveAssistantLine(call: PresentedCall): PreviewLine {
  // A connected status is enough to say the assistant is on the call, even where assistantIsActive
  // is false. Before that, the status is wrapped, as in 'Assistant call · Ringing'.
  return assistantIsActive(call) || connectedCallStatuses.has(call.status)
    ? previewLine('assistant', ASSISTANT_ON_CALL, { live: true, tone: 'assistant' })
    : previewLine('assistant', assistantCall(callStatusText(call)), { live: true });
}

function directLine(call: PresentedCall, now: number): PreviewLine {
  // This must come before the status wording: an incoming canceled call reads 'Missed call' here,
  // not 'Canceled call'.
  if (missedCall(call)) return previewLine('missed', 'Missed call');
  const glyph = directionGlyph(call);
  const { status, duration, recordingAvailable } = callPresentation(call, now);
  if (call.error || call.status === 'failed' || call.status === 'uncertain') {
    return previewLine(glyph, call.error || status, { tone: 'attention' });
  }
  // A completed call without a worded duration falls back to its status, so zero seconds gives
  // 'Call ended'. With 125 seconds and a playable recording the line below gives '2 min ·
  // Recorded'.
  if (call.status !== 'completed' || !duration) return previewLine(glyph, status);
  return previewLine(glyph, joinPresent([duration, recordingAvailable && 'Recorded']));
}

/** Begins a summary that is only the caller's words. */
export const CALLER_MESSAGE = 'Caller message:';

function assistantLine(call: PresentedCall, now: number): PreviewLine {
  if (assistantOwnerTransferFailed(call)) {
    return previewLine('assistant', ownerTransferFailureDetail);
  }
  // An error blanks the summary, so a message taken on such a call is worded from the intake, or
  // by the fixed sentence if that has nothing either.
  const summary = call.error ? '' : call.summary.trim();
  if (tookMessage(call) && (!summary || summary.startsWith(CALLER_MESSAGE))) {
    // 'Caller message: Call me' becomes 'Call me'. An empty summary slices to an empty string and
    // moves on to the intake, where details win over the reason. A summary without the prefix
    // doesn't reach this branch and is shown below in italics.
    const words =
      summary.slice(CALLER_MESSAGE.length).trim() ||
      intakeQuote(call.intake, 'details') ||
      intakeQuote(call.intake, 'reason');
    return previewLine('assistant', words || 'Assistant took a message');
  }
  if (summary) return previewLine('assistant', summary, { tone: 'assistant', italic: true });
  const { attention, status, duration } = callPresentation(call, now);
  return attention
    ? previewLine('assistant', assistantCall(call.error || status), { tone: 'attention' })
    : previewLine('assistant', assistantCall(duration ?? status));
}

const assistantCall = (what: string) => `Assistant call · ${what}`;

const notes = {
  'tried-to-answer': 'You tried to answer; the assistant took the call',
  'not-rung': "Your phone didn't ring",
};

function withNote(call: PresentedCall, line: PreviewLine): PreviewLine {
  // The line is copied rather than changed, and it comes back as it was if there is no reason to
  // give.
  const why = whyOwnerMissed(call);
  return why ? { ...line, note: { glyph: 'notRung', text: notes[why] } } : line;
}
