import { hide, preventAutoHideAsync, setOptions } from 'expo-splash-screen';

/** Keeps the system's splash screen up until it is hidden, which takes it away in a fade. */
export function keepSplash(fadeMs: number): void {
  setOptions({ duration: fadeMs, fade: true });
  // A system that won't keep it has shown the app already.
  preventAutoHideAsync().catch(() => {});
}

export function hideSplash(): void {
  hide();
}
