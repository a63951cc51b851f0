import { BackHandler } from 'react-native';

/**
 * Hears each press of the system's back button, or its gesture. The newest listener is asked first;
 * one that answers true has dealt with it. The function that comes back ends the listening.
 */
export function onSystemBack(listener: () => boolean): () => void {
  const subscription = BackHandler.addEventListener('hardwareBackPress', listener);
  return () => subscription.remove();
}
