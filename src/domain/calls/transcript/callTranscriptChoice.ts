import { wordsOf } from '../../base/words';
import type { LiveCallRecord } from '../callRecord';
import type { TranscriptSegmentSchema, TranscriptSpeakerLabels } from '../callRecordParts';
import { renderInternalTranscriptSegments } from './transcripts';
import { type RecordedTurn, recordedTranscriptTurns } from './recordedTranscript';

type TranscribedCall = Pick<
  LiveCallRecord,
  'transcript' | 'transcriptSegments' | 'transcriptionStatus'
>;

/** The transcript that a call keeps, under the names of the call record's fields. */
export type CallTranscriptChoice = Required<
  Pick<LiveCallRecord, 'transcript' | 'transcriptSegments' | 'transcriptTiming'>
>;

/** Whether the segments are turns of the call itself, each with its time. */
export function hasTimedCallTurns(
  segments: readonly TranscriptSegmentSchema[] | undefined,
): boolean {
  return (
    segments !== undefined &&
    segments.length > 0 &&
    segments.every(
      ({ id, startedAtMs }) => startedAtMs !== undefined && !/^(?:post-call|carrier):/.test(id),
    )
  );
}

/** Whether the live captions hold all that the recording does. */
export function completeTimedCaptions(
  call: TranscribedCall,
  turns: readonly RecordedTurn[],
): boolean {
  const { transcriptSegments = [], transcriptionStatus } = call;
  return (
    transcriptionStatus !== 'failed' &&
    hasTimedCallTurns(transcriptSegments) &&
    turns.every((turn) => turn.text.trim() === '' || isCovered(turn, transcriptSegments))
  );
}

function isCovered(turn: RecordedTurn, captions: readonly TranscriptSegmentSchema[]): boolean {
  const live = captions
    .filter((caption) => isHeardOn(turn, caption))
    .map(({ text }) => text)
    .join(' ');
  return live.trim() !== '' && !extendsText(turn.text, live);
}

/** A recorded side can hold several speakers, whom the captions tell apart. */
function isHeardOn(turn: RecordedTurn, caption: TranscriptSegmentSchema): boolean {
  const side = turn.attributionKey ?? turn.speaker;
  return (
    (caption.attributionKey ?? caption.speaker) === side ||
    (side === 'left' && (caption.speaker === 'owner' || caption.speaker === 'assistant')) ||
    (side === 'right' && caption.speaker === 'remote')
  );
}

/** Whether a text has all words of another, in their order, and more. */
function extendsText(text: string, other: string): boolean {
  const words = wordsOf(text.toLowerCase());
  const sought = wordsOf(other.toLowerCase());
  let found = 0;
  for (const word of words) if (word === sought[found]) found += 1;
  return words.length > sought.length && found === sought.length;
}

/** The transcript after the recording was transcribed: the captions stay when nothing is missing. */
export function finalizedCallTranscript(
  call: TranscribedCall,
  turns: readonly RecordedTurn[],
): CallTranscriptChoice {
  // Even where the captions stay, a recording with broken times must be refused.
  const recorded = recordedTranscriptTurns(turns);
  return chooseTranscript(call, completeTimedCaptions(call, turns) ? [] : recorded);
}

/** The transcript after the owner asked for a new one, with the names given to the voices. */
export function regeneratedCallTranscript(
  call: TranscribedCall,
  turns: readonly RecordedTurn[],
  speakerLabels: TranscriptSpeakerLabels,
): CallTranscriptChoice {
  const recorded = completeTimedCaptions(call, turns) ? [] : recordedTranscriptTurns(turns);
  return chooseTranscript(call, recorded, speakerLabels);
}

function chooseTranscript(
  call: TranscribedCall,
  recorded: readonly TranscriptSegmentSchema[],
  speakerLabels: TranscriptSpeakerLabels = [],
): CallTranscriptChoice {
  const kept = recorded.length > 0 ? recorded : (call.transcriptSegments ?? []);
  const segments = kept.map((segment) => withSpeakerNames(segment, speakerLabels));
  const transcript =
    segments.length > 0 ? renderInternalTranscriptSegments(segments) : call.transcript;
  return {
    transcript,
    transcriptSegments: segments,
    transcriptTiming: transcriptTiming(segments, transcript),
  };
}

export function transcriptTiming(
  segments: readonly TranscriptSegmentSchema[] | undefined,
  transcript: string,
): CallTranscriptChoice['transcriptTiming'] {
  if (hasTimedCallTurns(segments)) return 'timed';
  return transcript ? 'untimed' : 'unavailable';
}

function withSpeakerNames(
  segment: TranscriptSegmentSchema,
  speakerLabels: TranscriptSpeakerLabels,
): TranscriptSegmentSchema {
  const label =
    segment.speakerId && speakerLabels.find(({ speakerId }) => speakerId === segment.speakerId);
  return label && label.names.length > 0
    ? { ...segment, speakerDisplayName: label.names.join(' / ') }
    : segment;
}
