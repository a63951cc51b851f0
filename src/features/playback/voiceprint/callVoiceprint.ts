/*
 * Turns speech segments into a fixed number of bars. The timed turns are shared out among equal
 * slices of the call, and each slice becomes a level and its leading speaker. Answers are kept by
 * list and measures, so a list must not be changed in place after it was drawn.
 */
import { perList } from './perList';
import type { SpeechSegment } from './segmentTimes';
import {
  speechTiming,
  voiceprintSpeakers,
  type SpeechTiming,
  type Stretch,
  type VoiceprintSpeaker,
} from './speechTiming';

/** `level` is the bar's share of the track's height. */
export type VoiceprintBar = { level: number; speaker: VoiceprintSpeaker };

export const voiceprintBars = 52;

/**
 * The least height of a bar with speech or a turn's start in it, well above the quiet bar.
 */
const MARKED_LEVEL = 0.16;
const quietBar: VoiceprintBar = { level: 0.02, speaker: 'them' };
const unknownBar: VoiceprintBar = { level: 0, speaker: 'them' };

type Tally = Record<VoiceprintSpeaker, number>;

/** What falls into one bar's share of the time. `marks` counts the turns that start in it. */
type Bucket = { spoken: Tally; marks: Tally; unknown: number };

/** The bars of a recording; nothing when its speech can't be timed. */
export function callVoiceprint(
  segments: readonly SpeechSegment[] | undefined,
  durationMs: number,
  count = voiceprintBars,
): readonly VoiceprintBar[] | undefined {
  return segments && count > 0 ? barsOf(segments, durationMs, count) : undefined;
}

/**
 * An empty list means silence and gives a quiet row, if there is a duration. Segments without a
 * usable time give nothing.
 */
const barsOf = perList((segments: readonly SpeechSegment[], durationMs: number, count: number) => {
  if (segments.length === 0) {
    return durationMs > 0 ? Array.from({ length: count }, () => quietBar) : undefined;
  }
  const timing = speechTiming(segments, durationMs);
  if (!timing?.shown) return undefined;
  return bucketsOf(timing, count).map((bucket) => barOf(bucket, timing.length / count));
});

function bucketsOf({ turns, length, unknown }: SpeechTiming, count: number): Bucket[] {
  const width = length / count;
  const tally = (): Tally => ({ you: 0, them: 0, assistant: 0, unknown: 0 });
  const buckets = Array.from({ length: count }, () => ({
    spoken: tally(),
    marks: tally(),
    unknown: 0,
  }));
  // A time at the very end would fall one past the last bucket, so it is held to that one.
  const indexAt = (time: number) => Math.min(Math.floor(time / width), count - 1);

  function spread({ start, end }: Stretch, add: (bucket: Bucket, ms: number) => void) {
    // `end - 1` keeps a turn that ends on a boundary out of the next bucket. An open turn has no
    // length and adds nothing here; only its mark shows.
    for (let index = indexAt(start); index <= indexAt(end - 1); index += 1) {
      const overlap = Math.min(end, (index + 1) * width) - Math.max(start, index * width);
      if (overlap > 0) add(buckets[index]!, overlap);
    }
  }

  for (const turn of turns) {
    buckets[indexAt(turn.start)]!.marks[turn.speaker] += 1;
    spread(turn, ({ spoken }, ms) => (spoken[turn.speaker] += ms));
  }
  for (const stretch of unknown) spread(stretch, (bucket, ms) => (bucket.unknown += ms));
  return buckets;
}

function barOf({ spoken, marks, unknown }: Bucket, width: number): VoiceprintBar {
  const speaker = leader(spoken);
  // Overlapping turns of one speaker can add up to more than the width, hence the cap. A
  // half-filled bar gets 0.16 + 0.74 × 0.35, about 0.42, and a full one 0.90.
  const share = Math.min(1, spoken[speaker] / width);
  if (share > 0) return { level: MARKED_LEVEL + 0.74 * share ** 1.5, speaker };
  const starter = leader(marks);
  if (marks[starter] > 0) return { level: MARKED_LEVEL, speaker: starter };
  return unknown > width / 2 ? unknownBar : quietBar;
}

/**
 * Only a greater count takes the lead, so ties go to the earlier speaker. An empty tally still
 * names the first, so callers check the count.
 */
const leader = (tally: Tally) =>
  voiceprintSpeakers.reduce((best, other) => (tally[other] > tally[best] ? other : best));
