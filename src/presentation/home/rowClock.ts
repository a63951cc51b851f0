import { useLayoutEffect, useMemo, useState } from 'react';
import { bindForegroundClock } from '../clocks/foregroundClock';
import { createDeadlineClock } from '../clocks/wakingClocks';
import type { PersonThread } from '../conversations/projectPeople';
import { nextRowExpiry } from './rowExpiry';

/** The time that rows are drawn for. It moves on only when one of them is due to change. */
export function useRowClock(people: readonly PersonThread[]): number {
  const [now, setNow] = useState(() => Date.now());
  const deadline = useMemo(() => nextRowExpiry(people, now), [people, now]);
  useLayoutEffect(() => bindForegroundClock(createDeadlineClock(deadline, setNow)), [deadline]);
  return now;
}
