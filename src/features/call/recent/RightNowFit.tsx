/*
 * Lays out each form of the card unseen to learn its height, then draws the first one that fits
 * the column. The heights arrive through onLayout after a render, so the choice settles over
 * several passes, and nothing visible is drawn before the first measurements are in.
 */
import { memo } from 'react';
import { View } from 'react-native';
import type { TranscriptTurn } from '@/presentation';
import { restOfColumn } from '../boxes';
import { peekFor, rightNowCandidates, ROUNDING } from './fitting';
import { Measured, useHeight, useHeights } from './measuring';
import { RecentHeader } from './RecentTurns';
import { RightNowCard } from './RightNowCard';

type RightNowFitProps = { turns: readonly TranscriptTurn[]; onShowAll(): void };

/** The fullest form of the right-now card for which there is room. */
export const RightNowFit = memo(function RightNowFit({ turns, onShowAll }: RightNowFitProps) {
  const candidates = rightNowCandidates(turns);
  const [heights, report] = useHeights(candidates.map(({ key }) => key));
  const [room, onLayout] = useHeight();
  if (candidates.length === 0) return null;

  const count = turns.length;
  // A form not yet measured counts as infinitely tall, so its spare room is -Infinity and it can't
  // be chosen.
  const spare = (key: string) => room - (heights.get(key) ?? Infinity);
  const fitting = candidates.find(({ key }) => spare(key) >= -ROUNDING);
  // Requires a measured column and a height for each form. Without that, the bare header would
  // flash up before the first layout.
  const noneFits = !fitting && room > 0 && candidates.every(({ key }) => heights.has(key));
  return (
    <View onLayout={onLayout} style={[restOfColumn, { overflow: 'hidden' }]}>
      {candidates.map(({ key, ...pair }) => (
        <Measured key={key} name={key} report={report}>
          <RightNowCard {...pair} count={count} onShowAll={onShowAll} peek={0} />
        </Measured>
      ))}
      {fitting && (
        <RightNowCard
          assistant={fitting.assistant}
          them={fitting.them}
          count={count}
          onShowAll={onShowAll}
          peek={peekFor(count, spare(fitting.key))}
        />
      )}
      {noneFits && <RecentHeader count={count} onShowAll={onShowAll} heading={false} />}
    </View>
  );
});
