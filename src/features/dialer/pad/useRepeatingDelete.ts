/*
 * Runs a hold as a chain of single timeouts, so the one in the ref is the one to clear on `stop`
 * or unmount.
 */
import { useEffect, useRef } from 'react';
import { haptics } from '@/platform/haptics';

const FIRST_INTERVAL_MS = 160;
const SHORTEST_INTERVAL_MS = 50;
const QUICKENING = 0.82;

/** Deletes once, or from `start` on ever faster, until `stop` or until nothing is left. */
export function useRepeatingDelete(hasDigits: () => boolean, onDelete: () => void) {
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined);
  useEffect(() => () => clearTimeout(timer.current), []);

  function once() {
    if (!hasDigits()) return;
    haptics.keyTap();
    onDelete();
  }

  function repeat(intervalMs: number) {
    once();
    // Asked again after deleting, so that the last digit leaves no timer behind.
    if (!hasDigits()) return;
    // 160 goes to 131.2, then 107.6, down to 50.
    const nextMs = Math.max(SHORTEST_INTERVAL_MS, intervalMs * QUICKENING);
    timer.current = setTimeout(() => repeat(nextMs), intervalMs);
  }

  return { once, start: () => repeat(FIRST_INTERVAL_MS), stop: () => clearTimeout(timer.current) };
}
