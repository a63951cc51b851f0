import { clamp } from '@/domain';

/**
 * The sandbox's clock. Tests move it forward to see codes, sessions and quotes run out, so it moves
 * for the whole process: the sign-in library reads the time by itself.
 */
const RealDate = Date;
let ahead = 0;
/** The time while the clock, on its way forward, stands at an alarm. */
let standingAt: number | undefined;

class MovedDate extends RealDate {
  constructor(...given: unknown[]) {
    if (given.length === 0) super(MovedDate.now());
    else super(...(given as [number]));
  }
  static override now(): number {
    return standingAt ?? RealDate.now() + ahead;
  }
}

/** The clock stops at each alarm on its way, so that what follows from one is on time too. */
export function moveClock(milliseconds: number): void {
  const from = MovedDate.now();
  globalThis.Date = MovedDate as DateConstructor;
  ringAlarms(from + milliseconds, (at) => (standingAt = Math.max(from, at)));
  standingAt = undefined;
  ahead += milliseconds;
  if (ahead === 0) globalThis.Date = RealDate;
  wind();
}

export function resetClock(): void {
  moveClock(-ahead);
}

type Alarm = { at: number; ring: () => void };

/** Earliest first; those of one moment in the order they were set. */
let alarms: Alarm[] = [];
let timer: NodeJS.Timeout | undefined;

/** A timer on the sandbox's clock: it also goes off when that is moved. Gives its cancellation. */
export function setAlarm(at: number, ring: () => void): () => void {
  const alarm = { at, ring };
  alarms.splice(alarms.findLastIndex((other) => other.at <= at) + 1, 0, alarm);
  wind();
  return () => {
    alarms = alarms.filter((other) => other !== alarm);
  };
}

/** What is due days from now would else keep a demo in memory that nobody sees any more. */
export function dropAlarms(): void {
  alarms = [];
  wind();
}

function ringAlarms(until: number, reach?: (at: number) => void): void {
  while (alarms[0] && alarms[0].at <= until) {
    const { at, ring } = alarms[0];
    alarms.shift();
    reach?.(at);
    try {
      ring();
    } catch (failure) {
      console.error(failure);
    }
  }
}

function wind(): void {
  clearTimeout(timer);
  if (!alarms[0]) return;
  // Node fires at once a timer that is set for more than 24 days.
  const waitMs = clamp(alarms[0].at - Date.now(), 0, 3_600_000);
  timer = setTimeout(() => {
    ringAlarms(Date.now());
    wind();
  }, waitMs).unref();
}
