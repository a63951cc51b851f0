export type WakingClock = {
  /** Looks at the time, acts on it and sets the next waking. */
  refresh(): void;
  stop(): void;
};

/** A timer that is asked to wait longer fires at once. */
const LONGEST_WAIT_MS = 2 ** 31 - 1;

/** Runs `look` now, and again at whatever time ahead it names. */
export function createWakingClock(look: (now: number) => number | undefined): WakingClock {
  let timer: ReturnType<typeof setTimeout> | undefined;
  const stop = () => clearTimeout(timer);
  const refresh = () => {
    stop();
    const now = Date.now();
    const wakeAt = look(now);
    if (wakeAt === undefined || wakeAt <= now) return;
    timer = setTimeout(refresh, Math.min(wakeAt - now, LONGEST_WAIT_MS));
  };
  refresh();
  return { refresh, stop };
}

/** Ticks whenever it looks at the time: at once, on each refresh and at the expiry. */
export function createExpiryClock(
  expiresAt: number | undefined,
  onTick: (now: number) => void,
): WakingClock {
  return createWakingClock((now) => {
    onTick(now);
    return expiresAt;
  });
}

/** Says nothing before the deadline. */
export function createDeadlineClock(
  deadline: number | undefined,
  onDue: (now: number) => void,
): WakingClock {
  return createWakingClock((now) => {
    if (deadline !== undefined && deadline <= now) onDue(now);
    return deadline;
  });
}
