import { useEffect, useEffectEvent } from 'react';
import { onForeground } from '@/platform/foreground';
import { onNetworkChange, readNetwork, type NetworkState } from '@/platform/network';

/** Calls when the phone comes back online, and whenever the app comes to the foreground. */
export function useReturnToService(onReturn: () => void): void {
  const tell = useEffectEvent(onReturn);
  useEffect(() => {
    let offline: boolean | undefined;
    const stopWatching = onNetworkChange((state) => {
      if (offline && !isOffline(state)) tell();
      offline = isOffline(state);
    });
    readNetwork().then(
      (state) => {
        offline ??= isOffline(state);
      },
      () => {},
    );
    const stopListening = onForeground(tell);
    return () => {
      stopWatching();
      stopListening();
    };
  }, []);
}

/** What the network doesn't say counts as online. */
function isOffline({ isConnected, isInternetReachable }: NetworkState): boolean {
  return isConnected === false || isInternetReachable === false;
}
