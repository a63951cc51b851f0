/*
 * Builds the turns of a call from its segments, or from its plain transcript where it has none. A
 * cache remembers the last source with its turns: an equal source gets the same array back, and
 * any other is read anew, after which a turn equal to the earlier one of its id is swapped for
 * that earlier object. Segments are sorted by start, rid of a name that the service merely stated,
 * then given speaker, label and timing.
 */
import {
  formatVizezNumber,
  isBareNumber,
  transcriptSegmentLabel,
  type TranscriptSegmentSchema,
} from '@/domain';
import { shallowEqual } from '@/state';
import { transcriptTurnTiming } from '../calls/callTiming';
import { textTurns } from './textTurns';
import {
  remoteLabel,
  type TranscriptTurn,
  type TurnSource,
  type TurnSpeaker,
} from './transcriptTurn';

export type TurnCache = (source: TurnSource) => readonly TranscriptTurn[];

/** The turns of a call, oldest first. */
export function callTurns(source: TurnSource): readonly TranscriptTurn[] {
  return createTurnCache()(source);
}

/** Makes a `callTurns` that gives an unchanged turn as the same object, so that it isn't drawn again. */
export function createTurnCache(): TurnCache {
  let last: TurnSource | undefined;
  let turns: readonly TranscriptTurn[] = [];

  // The defaults are filled in before the comparison, so leaving out `live` equals passing false.
  // The comparison is shallow: segments changed in place would pass for unchanged, so a change
  // needs a new array.
  return ({ live = false, clockOffsetMs = 0, playbackOffsetMs = 0, ...given }) => {
    const { segments, transcript, remoteName, statedName, ownerName } = given;
    const timing = { live, clockOffsetMs, playbackOffsetMs };
    const source = { segments, transcript, remoteName, statedName, ownerName, ...timing };
    if (shallowEqual(source, last)) return turns;
    last = source;
    const known = new Map(turns.map((turn) => [turn.id, turn]));
    turns = (segments?.length ? segmentTurns(segments, source) : textTurns(source)).map((turn) => {
      const before = known.get(turn.id);
      return before && shallowEqual(before, turn) ? before : turn;
    });
    return turns;
  };
}

const speakers: Record<TranscriptSegmentSchema['speaker'], TurnSpeaker> = {
  owner: 'you',
  assistant: 'assistant',
  remote: 'them',
  unknown: 'them',
};

function segmentTurns(
  segments: readonly TranscriptSegmentSchema[],
  source: TurnSource,
): TranscriptTurn[] {
  const plainLabels = {
    you: 'Owner',
    assistant: 'Assistant',
    them: remoteLabel(source.remoteName),
  };
  // Without a start a segment goes last. Two such subtract to 0 and keep their order, as the sort
  // is stable.
  const start = ({ startedAtMs }: TranscriptSegmentSchema) => startedAtMs ?? Number.MAX_VALUE;
  const sorted = segments.toSorted((one, other) => start(one) - start(other));
  return sorted.map((given) => {
    const segment = withoutStatedName(given, source.statedName);
    const speaker = speakers[segment.speaker];
    const named = segment.speakerDisplayName || segment.participantLabels?.length;
    // Compares `given`, since `segment` may be a copy that is never identical to an item of
    // `sorted`.
    const live = source.live && given === sorted.at(-1) && segment.endedAtMs === undefined;
    return {
      id: segment.id,
      speaker,
      label: named ? formatVizezNumber(transcriptSegmentLabel(segment)) : plainLabels[speaker],
      text: segment.text,
      ...transcriptTurnTiming(segment, source.clockOffsetMs, source.playbackOffsetMs),
      ...(live && { live }),
    };
  });
}

/** The service names the caller as well as it can, with the number if need be. The owner's contacts know better. */
export function withoutStatedName(
  segment: TranscriptSegmentSchema,
  statedName?: string,
): TranscriptSegmentSchema {
  const { speakerDisplayName: name, ...unnamed } = segment;
  // The copy lacks the name, so its label falls back to the participants or to the call's own
  // name.
  return name && (name === statedName || isBareNumber(name)) ? unnamed : segment;
}
