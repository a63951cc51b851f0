import { AppState } from 'react-native';

/** Hears each time the app comes to the foreground. The function that comes back ends the listening. */
export function onForeground(listener: () => void): () => void {
  const subscription = AppState.addEventListener('change', (state) => {
    if (state === 'active') listener();
  });
  return () => subscription.remove();
}
