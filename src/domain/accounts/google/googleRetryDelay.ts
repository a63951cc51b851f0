const hourMs = 60 * 60 * 1000;
const dayMs = 24 * hourMs;

/**
 * The wait before the next attempt: doubling, half of it random so that accounts that failed
 * together don't come back together, and never shorter than Google asked for, up to a day.
 */
export function googleRetryDelay(failures: number, jitter: number, retryAfterMs = 0): number {
  const backoff = Math.min(hourMs, 1000 * 2 ** Math.min(failures, 12));
  const share = 0.5 + Math.min(1, Math.max(0, jitter)) / 2;
  return Math.ceil(Math.max(Math.min(retryAfterMs, dayMs), backoff * share));
}
