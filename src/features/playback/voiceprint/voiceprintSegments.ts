import { decode, RecordingSpeechActivity } from '@/domain';
import { perObject } from '@/presentation';
import { perList } from './perList';
import type { SpeechSegment } from './segmentTimes';
import { speechTiming } from './speechTiming';

/**
 * What a voiceprint is drawn from: the transcript where it is timed well enough, else the speech
 * activity, else nothing. Times come back counted from the playback offset.
 */
export function voiceprintSegments(
  segments: readonly SpeechSegment[] | undefined,
  durationMs: number,
  activity?: RecordingSpeechActivity,
  offsetMs?: number,
): readonly SpeechSegment[] | undefined {
  const audible = (list: readonly SpeechSegment[]) =>
    offsetMs === undefined ? list : shifted(list, offsetMs, durationMs);
  const transcribed = segments && audible(segments);
  if (transcribed && speechTiming(transcribed, durationMs)?.shown) return transcribed;
  return activity && audible(activitySegments(activity));
}

const shifted = perList(
  (segments: readonly SpeechSegment[], offsetMs: number, durationMs: number): SpeechSegment[] =>
    segments
      .map(({ startedAtMs: start, endedAtMs: end, ...segment }) => ({
        ...segment,
        startedAtMs: start === undefined ? undefined : Math.max(0, start - offsetMs),
        endedAtMs: end === undefined ? undefined : Math.min(durationMs, end - offsetMs),
      }))
      .filter(({ startedAtMs = 0, endedAtMs = Infinity }) => {
        return startedAtMs < durationMs && endedAtMs > 0;
      }),
);

/** Checked only here: a sync that looked at every span would take long over a whole history. */
const activitySegments = perObject((activity: RecordingSpeechActivity): SpeechSegment[] =>
  (decode(RecordingSpeechActivity, activity)?.channels ?? []).flatMap(
    ({ speaker, spans }, channel) =>
      spans.map(({ startMs, endMs }, span) => ({
        id: `activity:${channel}:${span}`,
        speaker,
        fromActivity: true,
        startedAtMs: startMs,
        endedAtMs: endMs,
      })),
  ),
);
