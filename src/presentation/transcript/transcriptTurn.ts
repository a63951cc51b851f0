import { formatVizezNumber, type TranscriptSegmentSchema } from '@/domain';
import type { TurnTiming } from '../calls/callTiming';

/** "them" is everyone on the other side. */
export type TurnSpeaker = 'you' | 'assistant' | 'them';

export type TranscriptTurn = TurnTiming & {
  id: string;
  speaker: TurnSpeaker;
  /** May be empty. */
  label: string;
  text: string;
  /** It is still being spoken. */
  live?: true;
};

export type TurnSource = {
  segments?: readonly TranscriptSegmentSchema[];
  /** Read only where there are no segments. */
  transcript: string;
  remoteName: string;
  /** What the service calls them, which segments repeat. */
  statedName?: string;
  ownerName?: string;
  live?: boolean;
  clockOffsetMs?: number;
  playbackOffsetMs?: number;
};

/** Names the other side wherever a turn has no better label. */
export function remoteLabel(remoteName: string): string {
  return formatVizezNumber(remoteName.trim()) || 'Speaker';
}
