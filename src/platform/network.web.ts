/*
 * Turns the simulated phone's network type into the state that a phone reports, for single reads
 * and for listeners alike.
 */
import type * as Phone from './network';
import { simulatedPhone } from './simulated/phone';

export type { NetworkState } from './network';

/**
 * Connected and reachable go together here: any type but 'NONE' sets both.
 */
function stateOf(type: string): Phone.NetworkState {
  const online = type !== 'NONE';
  return { type, isConnected: online, isInternetReachable: online };
}

export const readNetwork: typeof Phone.readNetwork = async () =>
  stateOf(simulatedPhone.network.get());

export const onNetworkChange: typeof Phone.onNetworkChange = (listener) =>
  simulatedPhone.network.subscribe((type) => listener(stateOf(type)));
