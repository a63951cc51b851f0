import { addNetworkStateListener, getNetworkStateAsync, type NetworkState } from 'expo-network';
import { useEffect, useEffectEvent } from 'react';
import { AppState } from 'react-native';

/** Calls when the phone comes back online, and whenever the app comes to the foreground. */
export function useReturnToService(onReturn: () => void): void {
  const tell = useEffectEvent(onReturn);
  useEffect(() => {
    let offline: boolean | undefined;
    const network = addNetworkStateListener((state) => {
      if (offline && !isOffline(state)) tell();
      offline = isOffline(state);
    });
    getNetworkStateAsync().then(
      (state) => {
        offline ??= isOffline(state);
      },
      () => {},
    );
    const app = AppState.addEventListener('change', (state) => {
      if (state === 'active') tell();
    });
    return () => {
      network.remove();
      app.remove();
    };
  }, []);
}

/** What the network doesn't say counts as online. */
function isOffline({ isConnected, isInternetReachable }: NetworkState): boolean {
  return isConnected === false || isInternetReachable === false;
}
