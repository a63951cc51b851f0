import { LiveError } from '@/domain/calls/liveError';

/** Refuses a change made over a revision that is no longer the current one. */
export function requireRevision(expected: unknown, current: number): void {
  if (expected === current) return;
  throw new LiveError({
    status: 409,
    message: 'This setting changed on another device. Check the new value and try again.',
  });
}
