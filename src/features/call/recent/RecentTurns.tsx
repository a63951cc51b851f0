/*
 * Shows the newest turns that fit the height left over in a column. Each candidate is first
 * rendered in its whole and shorter forms to be measured; the heights go to fitTurns, which picks
 * what is shown, and the rest is counted as hidden. The area's own height arrives by layout, so
 * the choice is made again whenever the room, the turns or a measured height changes.
 */
import { useMemo, useState, type ReactNode } from 'react';
import { View } from 'react-native';
import type { TranscriptTurn } from '@/presentation';
import { T, useTokens } from '@/ui';
import { disc, restOfColumn, row } from '../boxes';
import { TranscriptTurns } from '../transcript/TranscriptTurns';
import { fitTurns, recentCandidate } from './fitting';
import { Measured, useHeight, useHeights } from './measuring';
import { ShowAllButton } from './RightNowCard';

type RecentTurnsProps = {
  /**
   * Oldest first, since the newest are taken from the end.
   */
  turns: readonly TranscriptTurn[];
  /** How many of the newest turns may be shown. */
  max: number;
  onShowAll(): void;
  header?: 'hidden-only' | 'always';
  /** Stands under the turns, in room that they leave for it. */
  after?: ReactNode;
  /**
   * Counts only when there is something to stand after the turns.
   */
  afterHeight: number;
};

/** As many of the newest turns as fit, and a way to the others. */
export function RecentTurns(props: RecentTurnsProps) {
  const { turns, max, onShowAll, header = 'hidden-only', after, afterHeight } = props;
  const gap = useTokens().space.sm;
  const candidates = useMemo(() => turns.slice(-max).map(recentCandidate), [max, turns]);
  // Every form gets a measuring copy below, under its own key.
  const forms = candidates.flatMap(({ whole, shorter }) => [whole, ...shorter]);
  const [heights, report] = useHeights(forms.map(({ key }) => key));
  const [areaHeight, onAreaLayout] = useHeight();
  // Besides the height of what follows, the gap above it is taken off too.
  const room = after ? areaHeight - afterHeight - gap : areaHeight;

  const fit = useMemo(() => {
    // Waits for the whole forms alone. A shorter form may still lack a height when the turns are
    // fitted.
    const measured = candidates.every(({ whole }) => heights.has(whole.key));
    if (!measured || candidates.length === 0) return undefined;
    const shown = fitTurns(candidates, heights, room, gap);
    return { shown, hidden: turns.length - shown.length };
  }, [candidates, gap, heights, room, turns.length]);
  // While a new turn is being measured the earlier ones stay, or every turn would begin with a blink.
  const [lastFit, keepFit] = useState(fit);
  // Sets state while rendering, which React allows if it settles. It does, because the memo
  // returns the same object until an input changes, and then the two are equal.
  if (fit && fit !== lastFit) keepFit(fit);
  // Before the first fit every turn counts as hidden, so the header is there with its button but
  // without a heading.
  const { shown = [], hidden = turns.length } = fit ?? lastFit ?? {};

  if (turns.length === 0) return null;
  return (
    <View style={[restOfColumn, { gap }]}>
      {(header === 'always' || hidden > 0) && (
        <RecentHeader count={turns.length} onShowAll={onShowAll} heading={shown.length > 0} />
      )}
      <View onLayout={onAreaLayout} style={[restOfColumn, { gap, overflow: 'hidden' }]}>
        {forms.map(({ key, alone }) => (
          <Measured key={key} name={key} report={report}>
            <TranscriptTurns turns={alone} />
          </Measured>
        ))}
        <TranscriptTurns turns={shown} live />
        {after}
      </View>
    </View>
  );
}

type RecentHeaderProps = { count: number; onShowAll(): void; heading: boolean };

/**
 * Without the heading the button is the only child, and is pushed to the end of the row to stand
 * where it does with one.
 */
export function RecentHeader({ count, onShowAll, heading }: RecentHeaderProps) {
  const { colors, space } = useTokens();
  return (
    <View
      style={[
        row,
        { justifyContent: heading ? 'space-between' : 'flex-end', marginHorizontal: space.xs },
      ]}
    >
      {heading && (
        <View style={[row, { gap: space.sm }]}>
          <View style={disc(7, colors.destructive)} />
          <T variant="titleSmall" role="heading">
            Right now
          </T>
        </View>
      )}
      <ShowAllButton count={count} onPress={onShowAll} size="large" />
    </View>
  );
}
