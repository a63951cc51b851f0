import { onNetworkChange, readNetwork, type NetworkState } from './network';

/** Hears each time the phone comes back online. The function that comes back ends the listening. */
export function onBackOnline(listener: () => void): () => void {
  let offline: boolean | undefined;
  const stopWatching = onNetworkChange((state) => {
    const before = offline;
    offline = isOffline(state);
    if (before && !offline) listener();
  });
  readNetwork().then(
    (state) => {
      offline ??= isOffline(state);
    },
    () => {},
  );
  return stopWatching;
}

/** What the network doesn't say counts as online. */
export function isOffline({ isConnected, isInternetReachable }: NetworkState): boolean {
  return isConnected === false || isInternetReachable === false;
}
