import { useSyncExternalStore } from 'react';
import { currentAppState, onAppStateChange } from './appState';

export { currentAppState, onAppStateChange };
export type { AppStateName } from './appState';

export const isAppActive = (): boolean => currentAppState() === 'active';

/** Hears each time the app comes to the foreground. The function that comes back ends the listening. */
export function onForeground(listener: () => void): () => void {
  return onAppStateChange((state) => {
    if (state === 'active') listener();
  });
}

/** The same, and once at the start if the app is in the foreground already. */
export function nowAndOnForeground(listener: () => void): () => void {
  if (isAppActive()) listener();
  return onForeground(listener);
}

/**
 * Behind other apps, or in a pocket, where the phone stops all timers. At the start, before the
 * system has said, it isn't.
 */
export const isAppAway = (): boolean => currentAppState() === 'background';

export function useAppAway(): boolean {
  return useSyncExternalStore(onAppStateChange, isAppAway);
}

export function useAppActive(): boolean {
  return useSyncExternalStore(onAppStateChange, isAppActive);
}
