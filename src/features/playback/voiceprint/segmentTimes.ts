import { dayMs, type TranscriptSegmentSchema } from '@/domain';
import { madeAfterCall } from '@/presentation';

/** A stretch of speech, from the transcript or from the recording's own speech activity. */
export type SpeechSegment = Pick<
  TranscriptSegmentSchema,
  'id' | 'speaker' | 'startedAtMs' | 'endedAtMs'
> & { fromActivity?: true };

/** Where a segment can be played from. A day or more is a date, not a time within the call. */
export function segmentStart({ startedAtMs }: SpeechSegment): number | undefined {
  return startedAtMs !== undefined && startedAtMs < dayMs ? startedAtMs : undefined;
}

/** The start of a segment whose time is exact enough to be drawn and followed. */
export function usableStart(segment: SpeechSegment): number | undefined {
  return madeAfterCall(segment) ? undefined : segmentStart(segment);
}

/** The id of the segment that is being spoken. */
export function turnAt(segments: readonly SpeechSegment[], positionMs: number): string | undefined {
  let speaking: string | undefined;
  let latest = -Infinity;
  for (const segment of segments) {
    const start = usableStart(segment);
    if (start === undefined || start > positionMs || start < latest) continue;
    speaking = segment.id;
    latest = start;
  }
  return speaking;
}
