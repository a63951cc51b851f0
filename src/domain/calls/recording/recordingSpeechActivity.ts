import { z } from 'zod';

import { TranscriptSpeaker } from '../callRecordParts';

/** Who spoke when in a call's recording: what the app draws as the recording's voiceprint. */

export const CallSpeaker = TranscriptSpeaker;
export type CallSpeaker = TranscriptSpeaker;

/** The most spans one speaker's list may hold. */
export const recordingSpeechSpanLimit = 2000;

/** Words closer together than this belong to one stretch of speech. */
const pauseMs = 250;

export const RecordingSpeechSpan = z
  .object({ startMs: z.number().min(0), endMs: z.number().min(0) })
  .refine((span) => span.endMs > span.startMs);
export type RecordingSpeechSpan = z.infer<typeof RecordingSpeechSpan>;

export const RecordingSpeechActivity = z.object({
  version: z.literal(1),
  channels: z.array(
    z.object({
      speaker: CallSpeaker,
      spans: z.array(RecordingSpeechSpan).max(recordingSpeechSpanLimit).refine(followOneAnother),
    }),
  ),
});
export type RecordingSpeechActivity = z.infer<typeof RecordingSpeechActivity>;

/** Joins a transcription's word timings, in seconds, into stretches of speech. */
export function recordingWordSpans(
  words: readonly { start: number; end: number }[],
): RecordingSpeechSpan[] {
  const heard = words
    .filter(({ start, end }) => start >= 0 && end > start && Number.isFinite(end))
    .map(({ start, end }) => ({ startMs: Math.round(start * 1000), endMs: Math.round(end * 1000) }))
    .filter(({ startMs, endMs }) => endMs > startMs)
    .sort((one, other) => one.startMs - other.startMs);

  const spans: RecordingSpeechSpan[] = [];
  for (const word of heard) {
    const last = spans.at(-1);
    if (last && word.startMs - last.endMs < pauseMs) {
      last.endMs = Math.max(last.endMs, word.endMs);
    } else if (spans.length < recordingSpeechSpanLimit) {
      spans.push(word);
    } else {
      break;
    }
  }
  return spans;
}

function followOneAnother(spans: readonly RecordingSpeechSpan[]): boolean {
  return spans.every((span, index) => index === 0 || span.startMs >= spans[index - 1]!.endMs);
}
