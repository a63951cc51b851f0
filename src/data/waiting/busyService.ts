import { failureStatus, retryAfterMs } from '@/api';
import { waitFor } from './waitFor';

const LONGEST_WAIT_MS = 60_000;

/** How long a busy service asked to be left alone. */
export function busyRetryAfterMs(error: unknown): number | undefined {
  const asked = failureStatus(error) === 503 ? retryAfterMs(error) : undefined;
  return asked === undefined ? undefined : Math.min(asked, LONGEST_WAIT_MS);
}

export type BusyDeadlines = {
  /** The milliseconds until the key may be read again. */
  remaining(key: string): number;
  note(key: string, error: unknown): void;
  /** Runs once the key may be read, and notes a failure. */
  read<Result>(key: string, signal: AbortSignal, run: () => Promise<Result>): Promise<Result>;
};

export function createBusyDeadlines(): BusyDeadlines {
  const deadlines = new Map<string, number>();
  const remaining = (key: string) => Math.max(0, (deadlines.get(key) ?? 0) - Date.now());
  const note = (key: string, error: unknown) => {
    const wait = busyRetryAfterMs(error);
    if (wait !== undefined && wait > remaining(key)) deadlines.set(key, Date.now() + wait);
  };
  return {
    remaining,
    note,
    async read(key, signal, run) {
      while (remaining(key) > 0) await waitFor(remaining(key), signal);
      try {
        return await run();
      } catch (error) {
        note(key, error);
        throw error;
      }
    },
  };
}
