import {
  formatVizezNumber,
  renderTranscriptSegments,
  textBeforeSegments,
  transcriptSegmentLabel,
  type TranscriptSegmentSchema,
} from '@/domain';
import { callClockTiming, callTurns, withoutStatedName, type TranscriptTurn } from '@/presentation';

type TranscriptSource = {
  /** The call whose clock the turns' times are told by. */
  clock?: Parameters<typeof callClockTiming>[0];
  text: string;
  segments?: readonly TranscriptSegmentSchema[];
  /** Names the other side where the transcript doesn't. */
  defaultRemoteLabel?: string;
  /** What the service calls them. */
  statedName?: string;
  ownerDisplayName?: string;
  /** The owner has chosen the labels, so that "Other person" is meant. */
  preserveRemoteParticipantLabels?: boolean;
};

/** The turns of a saved transcript, each under the best name there is for its speaker. */
export function transcriptTurns(source: TranscriptSource): readonly TranscriptTurn[] {
  const { clock, text, segments, defaultRemoteLabel = '', ownerDisplayName } = source;
  const turns = callTurns({
    segments,
    transcript: text,
    remoteName: defaultRemoteLabel,
    statedName: source.statedName,
    ownerName: ownerDisplayName,
    clockOffsetMs: clock && callClockTiming(clock).offsetMs,
  });
  if (!segments?.length) return turns;
  const byId = new Map(
    segments.map((segment) => [segment.id, withoutStatedName(segment, source.statedName)]),
  );
  const named = turns.map((turn) => {
    const segment = byId.get(turn.id);
    if (!segment || segment.speakerDisplayName || turn.speaker !== 'them') return turn;
    return { ...turn, label: formatVizezNumber(otherSideLabel(segment, source)) };
  });
  return [...earlierTurns(text, segments), ...named];
}

function otherSideLabel(segment: TranscriptSegmentSchema, source: TranscriptSource): string {
  const { participantLabels: labels = [] } = segment;
  const placeholder =
    labels.length === 1 && labels[0] === 'Other person' && !source.preserveRemoteParticipantLabels;
  const unnamed = segment.speaker === 'remote' && (labels.length === 0 || placeholder);
  return (unnamed && source.defaultRemoteLabel?.trim()) || transcriptSegmentLabel(segment);
}

/** What the text holds from before there were segments. Nobody knows who said it. */
function earlierTurns(
  transcript: string,
  segments: readonly TranscriptSegmentSchema[],
): TranscriptTurn[] {
  const unnamed = segments.map(({ speakerDisplayName: _, ...segment }) => segment);
  const text = textBeforeSegments(transcript, [segments, unnamed].map(renderTranscriptSegments));
  return text ? [{ id: 'historical-unattributed', speaker: 'them', label: '', text }] : [];
}
