import { useSyncExternalStore } from 'react';

/** One timer for every running call time, so that all of them change in the same frame. */

/** A timer may fire a little early, which would show the same second twice. */
const PAST_THE_SECOND_MS = 4;

const listeners = new Set<() => void>();
let now = 0;
let timer: ReturnType<typeof setTimeout> | undefined;

function wind(): void {
  now = Date.now();
  timer = setTimeout(tick, 1000 - (now % 1000) + PAST_THE_SECOND_MS);
}

function tick(): void {
  // First, so that a last listener which leaves during the tick cancels this timer.
  wind();
  for (const listener of listeners) listener();
}

function subscribe(listener: () => void): () => void {
  if (listeners.size === 0) wind();
  listeners.add(listener);
  return () => {
    listeners.delete(listener);
    if (listeners.size === 0) clearTimeout(timer);
  };
}

const subscribeToNothing = () => () => {};

/** A view is drawn before it subscribes, and must not show the time at which the clock stopped. */
function read(): number {
  if (listeners.size === 0 && Math.abs(Date.now() - now) >= 1000) now = Date.now();
  return now;
}

/** The time, drawing the caller again every second while `enabled`. */
export function useCallNow(enabled: boolean): number {
  return useSyncExternalStore(enabled ? subscribe : subscribeToNothing, read);
}
