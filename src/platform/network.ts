import { addNetworkStateListener, getNetworkStateAsync } from 'expo-network';

/** The system may leave any of it unsaid. */
export type NetworkState = { type?: string; isConnected?: boolean; isInternetReachable?: boolean };

export const readNetwork = (): Promise<NetworkState> => getNetworkStateAsync();

/** Hears every change. The function that comes back ends the listening. */
export function onNetworkChange(listener: (state: NetworkState) => void): () => void {
  const subscription = addNetworkStateListener(listener);
  return () => subscription.remove();
}
