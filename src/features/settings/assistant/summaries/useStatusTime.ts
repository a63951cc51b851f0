import { useEffect, useState } from 'react';
import { bindForegroundClock, createDeadlineClock } from '@/presentation';

/** The time for which a status is worded: it moves on when the status ends, however long ago that was. */
export function useStatusTime(until: number | undefined): number {
  const [now, setNow] = useState(Date.now);
  const deadline = until !== undefined && until > now ? until : undefined;
  useEffect(() => bindForegroundClock(createDeadlineClock(deadline, setNow)), [deadline]);
  return now;
}
