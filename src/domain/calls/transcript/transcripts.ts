import { z } from 'zod';
import { textLimit } from '../../base/textLimit';

import { decode } from '../../base/record';
import { taggedError } from '../../base/taggedError';
import type { LiveCallRecord } from '../callRecord';
import {
  TranscriptSegmentSchema,
  TranscriptSpeakerLabels,
  type TranscriptSpeaker,
} from '../callRecordParts';
import { textBeforeSegments } from './textBeforeSegments';
import { inTranscriptOrder } from './transcriptOrder';

/**
 * A call keeps its transcript twice: as segments, one utterance each, and as one text that begins
 * with whatever older text the segments do not cover.
 */

export class TranscriptRejected extends taggedError('TranscriptRejected')<{
  reason: 'capture_disabled' | 'invalid_segment' | 'invalid_timing';
  message: string;
}> {}

/** The owner asks for a new transcription, telling who the separated voices are. */
export const TranscriptRegenerationRequest = z.object({
  /** Names, places, technical terms or corrections that help the transcription. */
  context: z.string().check(textLimit(2000)).optional(),
  speakerLabels: TranscriptSpeakerLabels,
});
export type TranscriptRegenerationRequest = z.infer<typeof TranscriptRegenerationRequest>;

const speakerLabels: Record<TranscriptSpeaker, string> = {
  owner: 'You',
  remote: 'Other person',
  assistant: 'Assistant',
  unknown: 'Speaker',
};

export function transcriptSegmentLabel(segment: TranscriptSegmentSchema): string {
  const name = segment.speakerDisplayName?.trim();
  if (name) return name;
  const audible = (segment.participantLabels ?? []).map((label) => label.trim()).filter(Boolean);
  if (audible.length > 1) return `Channel (${audible.join(' / ')})`;
  return audible[0] ?? speakerLabels[segment.speaker];
}

/** The transcript as people read it. */
export function renderTranscriptSegments(segments: readonly TranscriptSegmentSchema[]): string {
  return segments
    .map((segment) => `${transcriptSegmentLabel(segment)}: ${segment.text}`)
    .join('\n');
}

/** The transcript as it is stored, without names that may still be corrected. */
export function renderInternalTranscriptSegments(
  segments: readonly TranscriptSegmentSchema[],
): string {
  return segments.map(({ speaker, text }) => `${speaker}: ${text}`).join('\n');
}

/** Adds an utterance as it was received, or replaces the one that has its id. */
export function upsertTranscriptSegment(call: LiveCallRecord, received: unknown): LiveCallRecord {
  if (!call.capture) {
    throw new TranscriptRejected({
      reason: 'capture_disabled',
      message: 'Captions and transcript saving are off for this call.',
    });
  }
  const segment = decode(TranscriptSegmentSchema, received);
  if (!segment) {
    throw new TranscriptRejected({
      reason: 'invalid_segment',
      message: 'Provide a transcript segment with an id, speaker, and text.',
    });
  }
  if (segment.endedAtMs !== undefined && segment.endedAtMs < (segment.startedAtMs ?? 0)) {
    throw new TranscriptRejected({
      reason: 'invalid_timing',
      message: 'A transcript segment cannot end before it starts.',
    });
  }
  const known = call.transcriptSegments ?? [];
  const segments = inTranscriptOrder(
    known.some(({ id }) => id === segment.id)
      ? known.map((one) => (one.id === segment.id ? segment : one))
      : [...known, segment],
  );
  return {
    ...call,
    transcriptSegments: segments,
    transcript: [olderText(call), renderInternalTranscriptSegments(segments)]
      .filter(Boolean)
      .join('\n'),
  };
}

export { upsertTranscriptSegment as appendTranscriptSegment };

/** Empties the transcript once its retention has ended. */
export function clearTranscriptRetention(call: LiveCallRecord): LiveCallRecord {
  const { transcriptionError, ...kept } = call;
  const isClear =
    transcriptionError === undefined &&
    call.transcript === '' &&
    !call.transcriptSegments?.length &&
    (call.transcriptionStatus ?? 'idle') === 'idle';
  if (isClear) return call;
  return {
    ...kept,
    transcript: '',
    ...(call.transcriptSegments && { transcriptSegments: [] }),
    ...(call.transcriptionStatus && { transcriptionStatus: 'idle' }),
  };
}

/** A text whose end no longer matches the segments was edited, and stays whole. */
function olderText({ transcript, transcriptSegments = [] }: LiveCallRecord): string {
  const renderings = [
    renderInternalTranscriptSegments(transcriptSegments),
    renderTranscriptSegments(transcriptSegments),
  ];
  return textBeforeSegments(transcript, renderings) ?? transcript.trim();
}
