import { perList } from './perList';
import { usableStart, type SpeechSegment } from './segmentTimes';

/** In the order that breaks ties. */
export const voiceprintSpeakers = ['you', 'them', 'assistant', 'unknown'] as const;
export type VoiceprintSpeaker = (typeof voiceprintSpeakers)[number];

export type Stretch = { start: number; end: number };

/** An open turn's end is not known, and equals its start. */
type SpeechTurn = Stretch & { speaker: VoiceprintSpeaker; open: boolean };

/** Times are in milliseconds. */
export type SpeechTiming = {
  turns: readonly SpeechTurn[];
  length: number;
  /** Where someone may have been speaking. */
  unknown: readonly Stretch[];
  /** Enough of it is known to draw it. */
  shown: boolean;
};

/** A turn without an end lasts until the next one, if that comes so soon. */
const OPEN_TURN_REACH_MS = 8000;
const LEAST_KNOWN_SHARE = 0.5;

export const speechTiming = perList(
  (segments: readonly SpeechSegment[], durationMs: number): SpeechTiming | undefined => {
    const turns = speechTurns(segments);
    if (turns.length === 0) return undefined;
    const length = turns.reduce((latest, { end }) => Math.max(latest, end), durationMs);
    const unknown: Stretch[] = [];
    for (const { start, open, next = length } of turns) {
      if (!open) continue;
      const before = unknown.at(-1);
      if (before && start <= before.end) before.end = Math.max(before.end, next);
      else unknown.push({ start, end: next });
    }
    const unknownMs = unknown.reduce((sum, { start, end }) => sum + end - start, 0);
    const shown = length > 0 && 1 - unknownMs / length >= LEAST_KNOWN_SHARE;
    return { turns, length, unknown, shown };
  },
);

/** In order, each with the `next` start that is later than its own. */
function speechTurns(segments: readonly SpeechSegment[]): (SpeechTurn & { next?: number })[] {
  const timed = segments
    .flatMap((segment) => {
      const start = usableStart(segment);
      return start === undefined ? [] : [{ segment, start }];
    })
    .sort((one, other) => one.start - other.start);
  let later = 0;
  return timed.map(({ segment, start }) => {
    while ((timed[later]?.start ?? Infinity) <= start) later += 1;
    const next = timed[later]?.start;
    const { endedAtMs = start } = segment;
    const reached = next !== undefined && next - start <= OPEN_TURN_REACH_MS ? next : start;
    const end = endedAtMs > start ? endedAtMs : reached;
    return { speaker: speakerOf(segment), start, end, open: end === start, next };
  });
}

function speakerOf({ speaker, fromActivity }: SpeechSegment): VoiceprintSpeaker {
  if (speaker === 'owner') return 'you';
  if (speaker === 'assistant') return 'assistant';
  return speaker === 'unknown' && fromActivity ? 'unknown' : 'them';
}
