import { memo, useEffect, useState } from 'react';
import type { TranscriptTurn } from '@/presentation';
import { Enter } from '@/ui';
import { TurnCard } from './TurnCard';
import type { TurnPalette } from './turnPalette';

export type TurnsProps = { turns: readonly TranscriptTurn[]; live: boolean; palette: TurnPalette };

/** The ids of the turns that a list began with, to which its rows add their own. */
export function useSeenTurns(turns: readonly TranscriptTurn[]): Set<string> {
  return useState(() => new Set(turns.map(({ id }) => id)))[0];
}

type TurnRowProps = Omit<TurnsProps, 'turns'> & { turn: TranscriptTurn; seen: Set<string> };

/** A turn enters once, when it is spoken; not when it is drawn for a reader who goes back. */
export const TurnRow = memo(function TurnRow({ turn, palette, live, seen }: TurnRowProps) {
  const [isNew] = useState(() => live && !seen.has(turn.id));
  useEffect(() => void seen.add(turn.id), [seen, turn.id]);
  const card = <TurnCard turn={turn} palette={palette} />;
  // An animated view costs more than the card in it, and a long call has hundreds.
  return isNew ? <Enter>{card}</Enter> : card;
});
