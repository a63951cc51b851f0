// Only a service runs this, never the app.

import { clamp } from '../../base/clamp';
import { dayMs } from '../../base/days';

const hourMs = 60 * 60 * 1000;

/**
 * The wait before the next attempt: doubling, half of it random so that accounts that failed
 * together don't come back together, and never shorter than Google asked for, up to a day.
 */
export function googleRetryDelay(failures: number, jitter: number, retryAfterMs = 0): number {
  const backoff = Math.min(hourMs, 1000 * 2 ** Math.min(failures, 12));
  const share = 0.5 + clamp(jitter, 0, 1) / 2;
  return Math.ceil(Math.max(Math.min(retryAfterMs, dayMs), backoff * share));
}
