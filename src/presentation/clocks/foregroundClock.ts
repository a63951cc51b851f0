import { useEffect, useState } from 'react';
import { currentAppState, onAppStateChange } from '@/platform/foreground';
import { createExpiryClock, type WakingClock } from './wakingClocks';

/** Lets a clock rest in the background and catch up on return. What comes back ends it for good. */
export function bindForegroundClock(clock: WakingClock): () => void {
  const state = currentAppState();
  if (state !== 'active' && state !== 'unknown') clock.stop();
  const unsubscribe = onAppStateChange((next) =>
    next === 'active' ? clock.refresh() : clock.stop(),
  );
  return () => {
    unsubscribe();
    clock.stop();
  };
}

/** Draws the caller again when the time passes `expiresAt`. */
export function useExpiryRefresh(expiresAt: number | undefined): void {
  const [, setTickedAt] = useState<number>();
  useEffect(() => bindForegroundClock(createExpiryClock(expiresAt, setTickedAt)), [expiresAt]);
}
