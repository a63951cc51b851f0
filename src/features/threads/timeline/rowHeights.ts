import { bubbleHeight, threadMetrics } from '../threadMetrics';
import type { TimelineRow } from './timelineRows';

export const spaceAbove: Record<TimelineRow['spacing'], number> = {
  none: 0,
  stamp: threadMetrics.stampAbove,
  group: threadMetrics.groupGap,
  item: threadMetrics.gap,
  card: threadMetrics.gap + 4,
};

const guess = { stamp: 26, footer: 20, card: 96, summary: 60, charactersInLine: 32 };

function guessedHeight({ event, spacing, stamp, footer }: TimelineRow): number {
  const around = spaceAbove[spacing] + (stamp ? guess.stamp : 0) + (footer ? guess.footer : 0);
  if (event.call) return around + guess.card + (event.text ? guess.summary : 0);
  const lines = Math.ceil(event.text.length / guess.charactersInLine);
  const pictures = (event.media?.length ?? 0) * threadMetrics.pictureHeight;
  return around + pictures + (lines && bubbleHeight(lines));
}

/**
 * Where each row stands, by its measured height or, until it has been drawn, by a guess of its own.
 * Left to itself the list takes the average of the drawn rows for all the others, and every change of
 * that average, times thousands of rows above, throws the reader about by whole screens.
 */
export function createRowHeights(top: number, onMeasured?: () => void) {
  const measured = new Map<string, number>();
  let laidOut: ArrayLike<TimelineRow> = [];
  /** Of the rows' top edges, as far down as they are known. */
  const offsets = [top];
  const forgetBelow = (index: number) =>
    void (offsets.length = Math.min(offsets.length, index + 1));

  return {
    measure(key: string, index: number, height: number) {
      // A screen that is put away measures nothing.
      if (height === 0 || measured.get(key) === height) return;
      measured.set(key, height);
      forgetBelow(index);
      onMeasured?.();
    },

    getItemLayout(given: ArrayLike<TimelineRow> | null | undefined, index: number) {
      const rows = given ?? [];
      if (rows !== laidOut) {
        let same = 0;
        while (same < rows.length && rows[same] === laidOut[same]) same += 1;
        forgetBelow(same);
        laidOut = rows;
      }
      for (let place = offsets.length - 1; place <= index; place += 1) {
        const row = rows[place];
        offsets.push(offsets[place]! + (row ? (measured.get(row.key) ?? guessedHeight(row)) : 0));
      }
      return { index, offset: offsets[index]!, length: offsets[index + 1]! - offsets[index]! };
    },
  };
}
