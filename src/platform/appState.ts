import { AppState } from 'react-native';

/** "active" in the foreground, "background" behind other apps, "unknown" before the system has said. */
export type AppStateName = 'active' | 'background' | 'inactive' | 'extension' | 'unknown';

export const currentAppState = (): AppStateName => AppState.currentState ?? 'unknown';

/** Hears every change. The function that comes back ends the listening. */
export function onAppStateChange(listener: (state: AppStateName) => void): () => void {
  const subscription = AppState.addEventListener('change', listener);
  return () => subscription.remove();
}
