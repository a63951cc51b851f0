import { hide, preventAutoHideAsync, setOptions } from 'expo-splash-screen';

let options = {};

/** Keeps the system's splash screen up until it is hidden, which takes it away in a fade. */
export function keepSplash(fadeMs: number): void {
  options = { duration: fadeMs, fade: true };
  setOptions(options);
  // A system that won't keep it has shown the app already.
  preventAutoHideAsync().catch(() => {});
}

export function hideSplash(): void {
  // They also name who takes it away. On Android 12 and 13 the library drops that when the app
  // leaves the screen meanwhile, and the splash could stay over the working app.
  setOptions(options);
  hide();
}
