import { useCallback, useSyncExternalStore } from 'react';

/** A timer may fire a moment early, which would show the same second twice. */
const TICK_MARGIN_MS = 5;

/** The whole seconds until a deadline, kept current until none are left. */
export function useSecondsLeft(deadline: number): number {
  const subscribe = useCallback(
    (onTick: () => void) => {
      let timer: ReturnType<typeof setTimeout> | undefined;
      function tick() {
        const left = deadline - Date.now();
        if (left > 0) timer = setTimeout(tick, (left % 1000) + TICK_MARGIN_MS);
        onTick();
      }
      tick();
      return () => clearTimeout(timer);
    },
    [deadline],
  );
  return useSyncExternalStore(subscribe, () =>
    Math.max(0, Math.ceil((deadline - Date.now()) / 1000)),
  );
}

export function quoteText(seconds: number): string {
  if (seconds <= 0) return 'Quote expired';
  const clock = `${Math.floor(seconds / 60)}:${String(seconds % 60).padStart(2, '0')}`;
  return `Quote valid · ${clock} left`;
}

/** In minutes, so that a screen reader isn't handed a new text every second. */
export function quoteSpoken(seconds: number): string {
  if (seconds <= 0) return 'Quote expired';
  const minutes = Math.ceil(seconds / 60);
  return `Quote valid for about ${minutes} ${minutes === 1 ? 'minute' : 'minutes'}`;
}

export function quoteRunningOut(seconds: number): boolean {
  return seconds <= 60;
}
