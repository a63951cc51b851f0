/*
 * Builds rows from events and keeps the last result, against which the next is compared.
 */
import { useState } from 'react';
import type { PersonTimelineEvent } from '@/presentation';
import { arrivedKeys, shareRows } from './rowChanges';
import { timelineRows, type TimelineRow } from './timelineRows';

type Built = {
  events: readonly PersonTimelineEvent[];
  rows: readonly TimelineRow[];
  /** The rows that came with the last change and have not been drawn yet. */
  arriving: Set<string>;
};

export function useTimelineRows(events: Built['events']): Built {
  const [built, keep] = useState<Built>(() => ({
    events,
    rows: timelineRows(events),
    arriving: new Set(),
  }));
  // Compared by identity: a component that made a new array in every render would never get past
  // this, and React would stop it.
  if (built.events === events) return built;
  const rows = shareRows(timelineRows(events), built.rows);
  const next = { events, rows, arriving: arrivedKeys(rows, built.rows) };
  // Stored while rendering, so that React renders again at once with it.
  keep(next);
  return next;
}
