/*
 * Chooses how a transcript is drawn: as a list that scrolls by itself, as a plain column, or,
 * without turns, as the empty text or nothing. The palette is looked up once here and handed down
 * to the rows.
 */
import { memo } from 'react';
import { LiveView } from '@/platform/liveView';
import type { TranscriptTurn } from '@/presentation';
import { T, useTokens } from '@/ui';
import { useReadOut } from './readOut';
import { TranscriptList } from './TranscriptList';
import { useTurnPalette } from './turnPalette';
import { TurnRow, useSeenTurns, type TurnsProps } from './TurnRow';

type TranscriptTurnsProps = {
  turns: readonly TranscriptTurn[];
  /** New turns enter with a motion, and may be read out. */
  live?: boolean;
  scrollable?: boolean;
  inCard?: boolean;
  emptyText?: string;
};

/**
 * Memoised, so a changed transcript has to arrive as a new array; turns pushed into the old one
 * wouldn't be drawn.
 */
export const TranscriptTurns = memo(function TranscriptTurns({
  turns,
  live = false,
  scrollable = false,
  inCard = false,
  emptyText,
}: TranscriptTurnsProps) {
  // Stands before the early return, because hooks have to run in the same order on every render.
  const palette = useTurnPalette(inCard ? 'card' : undefined);
  if (turns.length === 0) {
    return emptyText ? (
      <T variant="subheadline" color="labelSecondary" aria-live="polite">
        {emptyText}
      </T>
    ) : null;
  }
  // Whichever is chosen mounts once there is a turn, and counts the turns it finds then as seen,
  // so the first one doesn't enter with a motion. Changing `scrollable` mounts the other and
  // starts that count anew.
  const Turns = scrollable ? TranscriptList : TranscriptColumn;
  return <Turns turns={turns} live={live} palette={palette} />;
});

/**
 * Draws every turn and leaves any scrolling to what is around it.
 */
function TranscriptColumn({ turns, live, palette }: TurnsProps) {
  const { space } = useTokens();
  const seen = useSeenTurns(turns);
  return (
    <LiveView aria-live={useReadOut(turns.at(-1), live)} style={{ gap: space.sm }}>
      {turns.map((turn) => (
        <TurnRow key={turn.id} turn={turn} palette={palette} live={live} seen={seen} />
      ))}
    </LiveView>
  );
}
