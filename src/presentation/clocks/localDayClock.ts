import { useEffect, useState } from 'react';
import { calendarDay, calendarDaySpan, currentTimeZone } from '../words/dates';
import { bindForegroundClock } from './foregroundClock';
import { createWakingClock, type WakingClock } from './wakingClocks';

export type LocalDayClock = WakingClock;

/** Nothing tells the app that the phone's time or its zone was changed. */
const CHECK_EVERY_MS = 60_000;

/** Tells when the local day or the time zone is another than at `initialTime`. */
export function createLocalDayClock(
  onChange: (now: number) => void,
  initialTime?: number,
): LocalDayClock {
  let last = initialTime === undefined ? undefined : dayKey(initialTime);
  return createWakingClock((now) => {
    const key = dayKey(now);
    if (key !== last) {
      last = key;
      onChange(now);
    }
    return Math.min(now + CHECK_EVERY_MS, calendarDaySpan(calendarDay(now)).end);
  });
}

function dayKey(time: number): string {
  const timeZone = currentTimeZone(time);
  return `${calendarDay(time)} ${timeZone}`;
}

/** A time of today, which changes only with the day. */
export function useLocalDayClock(): number {
  const [firstTime] = useState(() => Date.now());
  const [time, setTime] = useState(firstTime);
  useEffect(() => bindForegroundClock(createLocalDayClock(setTime, firstTime)), [firstTime]);
  return time;
}

/** Today as `calendarDay` writes it. */
export function useCalendarDay(): string {
  return calendarDay(useLocalDayClock());
}
