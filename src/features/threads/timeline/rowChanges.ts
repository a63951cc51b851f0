import { deepEqual, shallowEqual } from '@/state';
import { isOutgoingText, type TimelineRow } from './timelineRows';

type Rows = readonly TimelineRow[];

/** `next`, with the objects of `previous` for the rows that say the same; `previous` when all do. */
export function shareRows(next: Rows, previous: Rows): Rows {
  if (previous.length === 0) return next;
  let byKey: Map<string, TimelineRow> | undefined;
  let unchanged = next.length === previous.length;
  const shared = next.map((row, place) => {
    let before = previous[place];
    // Rows mostly come at the end, and then all the others are where they were.
    if (before?.key !== row.key) {
      before = (byKey ??= new Map(previous.map((one) => [one.key, one]))).get(row.key);
    }
    const kept = before && sameRow(before, row) ? before : row;
    unchanged &&= kept === previous[place];
    return kept;
  });
  return unchanged ? previous : shared;
}

function sameRow(one: TimelineRow, other: TimelineRow): boolean {
  return (
    one.position === other.position &&
    one.spacing === other.spacing &&
    one.stamp?.at === other.stamp?.at &&
    one.stamp?.lineId === other.stamp?.lineId &&
    shallowEqual(one.footer, other.footer) &&
    (one.event === other.event || deepEqual(one.event, other.event))
  );
}

/** The keys of the rows that have come after all those shown before. */
export function arrivedKeys(rows: Rows, previous: Rows): Set<string> {
  if (rows.at(-1)?.key === previous.at(-1)?.key) return new Set();
  const known = new Set(previous.map(({ key }) => key));
  const lastKnown = rows.findLastIndex(({ key }) => known.has(key));
  return new Set(rows.slice(lastKnown + 1).map(({ key }) => key));
}

/** Received texts and calls after the last row that the reader has seen. */
export function unseenCount(rows: Rows, seenKey: string | undefined): number {
  const seen = rows.findLastIndex(({ key }) => key === seenKey);
  return seen < 0 ? 0 : rows.slice(seen + 1).filter(({ event }) => !isOutgoingText(event)).length;
}
