/*
 * Finds the words for the card: the last turns of the transcript and what came of the call. The
 * outcome is looked for in a fixed order: the owner's part in the call, the assistant's summary,
 * the caller's message, the intake's details, its reason, and at last the bare fact that a message
 * was taken. Whichever comes first also decides who is credited.
 */
import {
  callSegmentDisplayName,
  callSpeakerNames,
  conversationPersonName,
  dayMs,
  formatVizezNumber,
  isTerminalCallStatus,
  type LiveCallRecord,
  type SyncedCall,
} from '@/domain';
import type { CallSurfacePayload, CallSurfaceTurn } from '@/native';
import {
  CALLER_MESSAGE,
  intakeQuote,
  minutesAndSeconds,
  shortLine,
  withoutStatedName,
} from '@/presentation';
import { callSurfaceHandledBy } from './surfaceCall';

const MOST_TURNS = 3;

export const shortSummary = (text: string) => shortLine(text, 160, 97);
const shortTurn = (text: string) => shortLine(text, 140, 85);

/** The last turns of the transcript, oldest first. */
export function surfaceTurns(call: SyncedCall): CallSurfaceTurn[] {
  const segments = call.transcriptSegments ?? [];
  const remote = conversationPersonName({ callNames: [call.name], number: call.destination });
  const names = { ...callSpeakerNames(call), remote: formatVizezNumber(remote) };
  const turns: CallSurfaceTurn[] = [];
  // Goes backwards so that blank segments can be skipped without using up one of the three places;
  // unshift restores the spoken order.
  for (let index = segments.length - 1; index >= 0 && turns.length < MOST_TURNS; index--) {
    const segment = segments[index]!;
    const text = shortTurn(segment.text);
    if (!text) continue;
    const at = timeIntoCall(segment.startedAtMs);
    turns.unshift({
      speaker: segment.speaker === 'remote' ? 'caller' : segment.speaker,
      speakerDisplayName: callSegmentDisplayName(
        withoutStatedName(segment, call.statedName),
        names,
      ),
      text,
      ...(at && { at }),
    });
  }
  return turns;
}

function timeIntoCall(ms = -1): string | undefined {
  // An absent time becomes -1 and fails the range. The negated form turns NaN away too, which "ms
  // < 0 || ms >= dayMs" would let through.
  if (!(ms >= 0 && ms < dayMs)) return undefined;
  return minutesAndSeconds(ms / 1000);
}

type Outcome = Required<Pick<CallSurfacePayload, 'outcome' | 'outcomeBy'>>;

/** What came of a call, in the words of whoever has said it best so far. */
export function callSurfaceOutcome(call: LiveCallRecord): Outcome | undefined {
  if (callSurfaceHandledBy(call) === 'owner') {
    const outcome = isTerminalCallStatus(call.status) ? 'Call ended' : 'You answered the call.';
    return { outcome, outcomeBy: 'owner' };
  }
  const summary = ownSummary(call);
  if (summary && !summary.startsWith(CALLER_MESSAGE))
    return { outcome: shortSummary(summary), outcomeBy: 'assistant' };
  // At this point the summary is empty or starts with the prefix, so the slice can't cut into
  // other words.
  const words =
    summary.slice(CALLER_MESSAGE.length).trim() ||
    intakeQuote(call.intake, 'details') ||
    intakeQuote(call.intake, 'reason');
  if (words) return { outcome: shortSummary(words), outcomeBy: 'caller' };
  // An intake that isn't submitted and has no words to quote gives no outcome yet.
  if (call.intake?.status !== 'submitted') return undefined;
  return { outcome: 'Assistant took a message', outcomeBy: 'assistant' };
}

/** Until the call has been summed up, its summary may be only the reason the owner was asked for. */
function ownSummary(call: LiveCallRecord): string {
  // After an error the summary is ignored, even when the call has been summed up.
  const summary = call.error ? '' : call.summary.trim();
  if (call.postCallStatus === 'complete') return summary;
  const asked = [...(call.assistance?.requests ?? []), call.takeover];
  // The reason is cut to 500 characters before comparing: one of 600 still matches a summary that
  // holds its first 500.
  return asked.some((one) => one?.reason?.slice(0, 500).trim() === summary) ? '' : summary;
}

export function callOutcomeSettled({ postCallStatus }: LiveCallRecord): boolean {
  // A failed summing-up settles the outcome as well, so that nobody waits for a better one.
  return postCallStatus === 'complete' || postCallStatus === 'failed';
}
