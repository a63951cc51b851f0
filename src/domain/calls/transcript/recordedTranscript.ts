import { presentFields } from '../../base/presentFields';
import { wordsOf } from '../../base/words';
import type { TranscriptSegmentSchema, TranscriptSpeaker } from '../callRecordParts';
import { inTranscriptOrder } from './transcriptOrder';
import { TranscriptRejected } from './transcripts';

/** Words of one turn that follow each other within this time make one segment. */
const longestPauseMs = 1000;

/** Times are in seconds from the start of the recording. */
export type RecordedWord = { text: string; start: number; end: number };
export type RecordedSpan = { text: string; start?: number; end?: number };

/** What one channel of a call's recording was heard to say. */
export type RecordedTurn = Pick<
  TranscriptSegmentSchema,
  'speakerId' | 'attributionKey' | 'model' | 'participantLabels'
> & {
  speaker: TranscriptSpeaker;
  text: string;
  words?: readonly RecordedWord[];
  segments?: readonly RecordedSpan[];
};

/** Whether two texts have the same words, whatever their case and punctuation. */
export function recordedTranscriptTextMatches(one: string, other: string): boolean {
  return wordsOf(one.toLowerCase()).join(' ') === wordsOf(other.toLowerCase()).join(' ');
}

/** The transcript segments of a recording: what has times in time order, the rest after it. */
export function recordedTranscriptTurns(
  recorded: readonly RecordedTurn[],
): TranscriptSegmentSchema[] {
  const turns = recorded
    .filter(({ text }) => text.trim() !== '')
    .sort((one, other) => speakerRank[one.speaker] - speakerRank[other.speaker]);
  if (!turns.every(hasValidTiming)) {
    throw new TranscriptRejected({
      reason: 'invalid_timing',
      message: 'Recorded turns must have valid source timing.',
    });
  }
  return inTranscriptOrder([...wordSegments(turns), ...spanSegments(turns)]);
}

/** Who comes first when two speak at the same moment. */
const speakerRank: Record<TranscriptSpeaker, number> = {
  owner: 0,
  unknown: 0,
  remote: 1,
  assistant: 2,
};

function hasValidTiming({ words = [], segments = [] }: RecordedTurn): boolean {
  return (
    words.every(({ start, end }) => isTime(start) && isTime(end, start)) &&
    segments.every(
      ({ start, end }) =>
        (start === undefined || isTime(start)) && (end === undefined || isTime(end, start)),
    )
  );
}

function isTime(seconds: number, earliest = 0): boolean {
  return Number.isFinite(seconds) && seconds >= earliest;
}

function wordSegments(turns: readonly RecordedTurn[]): TranscriptSegmentSchema[] {
  const words = turns
    .flatMap((turn) =>
      (turn.words ?? []).map((word) => ({ turn, ...word, text: word.text.trim() })),
    )
    .filter(({ text }) => text !== '')
    .sort((one, other) => one.start - other.start);

  const segments: (TranscriptSegmentSchema & { endedAtMs: number })[] = [];
  let speaking: RecordedTurn | undefined;
  for (const { turn, text, start, end } of words) {
    const startedAtMs = milliseconds(start);
    const endedAtMs = milliseconds(end);
    const last = segments.at(-1);
    if (last && turn === speaking && startedAtMs - last.endedAtMs <= longestPauseMs) {
      last.text += /^[,.;:!?]/.test(text) ? text : ` ${text}`;
      last.endedAtMs = Math.max(last.endedAtMs, endedAtMs);
    } else {
      segments.push({
        id: `recording-turn:${segments.length}`,
        ...attribution(turn),
        text,
        startedAtMs,
        endedAtMs,
      });
    }
    speaking = turn;
  }
  return segments;
}

function spanSegments(turns: readonly RecordedTurn[]): TranscriptSegmentSchema[] {
  // Counted on through all turns of a speaker, or two of them would share their ids.
  const parts: Partial<Record<TranscriptSpeaker, number>> = {};
  return turns
    .filter(({ words }) => !words?.length)
    .flatMap((turn) =>
      turnParts(turn).map(({ text, start, end }) => {
        const part = parts[turn.speaker] ?? 0;
        parts[turn.speaker] = part + 1;
        return {
          id: `recording-segment:${turn.speaker}:${part}`,
          ...attribution(turn),
          text: text.trim(),
          ...(start !== undefined && { startedAtMs: milliseconds(start) }),
          ...(end !== undefined && { endedAtMs: milliseconds(end) }),
        };
      }),
    );
}

/** The turn's spans when they spell its text, else its text as a whole. */
function turnParts({ text, segments = [] }: RecordedTurn): readonly RecordedSpan[] {
  const spans = segments.filter((span) => span.text.trim() !== '');
  const spelled = spans.map((span) => span.text).join(' ');
  return spans.length > 0 && recordedTranscriptTextMatches(spelled, text) ? spans : [{ text }];
}

function attribution(turn: RecordedTurn) {
  return {
    speaker: turn.speaker,
    ...presentFields(turn, ['speakerId', 'attributionKey', 'model', 'participantLabels']),
  };
}

function milliseconds(seconds: number): number {
  return Math.round(seconds * 1000);
}
