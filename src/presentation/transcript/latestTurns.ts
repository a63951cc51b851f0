import { textTail } from '@/domain';
import type { TranscriptTurn } from './transcriptTurn';

/** What the owner can have the assistant say with one press. */
export const quickReplies = ['One minute', 'Take a message', 'Call back later'] as const;

/** The last that the assistant and the other side each said. */
export function rightNow(
  turns: readonly TranscriptTurn[],
): { assistant?: TranscriptTurn; them?: TranscriptTurn } | undefined {
  const assistant = turns.findLast(({ speaker }) => speaker === 'assistant');
  const them = turns.findLast(({ speaker }) => speaker === 'them');
  return assistant || them ? { assistant, them } : undefined;
}

/** The last two turns; of a long one, its end. */
export function latestTurns(turns: readonly TranscriptTurn[], maxLength = 140): TranscriptTurn[] {
  return turns.slice(-2).map((turn) => {
    if (turn.text.length <= maxLength) return turn;
    return { ...turn, text: `…${textTail(turn.text, maxLength).trimStart()}` };
  });
}
