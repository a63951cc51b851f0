import type { TranscriptSegmentSchema } from '../callRecordParts';

/** Segments by their start, those without one last; equal starts keep their order. */
export function inTranscriptOrder<Segment extends Pick<TranscriptSegmentSchema, 'startedAtMs'>>(
  segments: readonly Segment[],
): Segment[] {
  return [...segments].sort((one, other) => startOf(one) - startOf(other));
}

function startOf({ startedAtMs }: Pick<TranscriptSegmentSchema, 'startedAtMs'>): number {
  return startedAtMs ?? Number.MAX_SAFE_INTEGER;
}
