import { refused } from '@/domain/calls/liveError';

/** Refuses a change made over a revision that is no longer the current one. */
export function requireRevision(expected: unknown, current: number): void {
  if (expected === current) return;
  throw refused(409, 'This setting changed on another device. Check the new value and try again.');
}
