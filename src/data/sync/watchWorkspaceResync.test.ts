/*
 * Plays app and network changes to the watcher through fake listeners and compares the reasons it
 * gives for a resync.
 */
import type { NetworkState } from '@/platform/network';
import { watchWorkspaceResync } from './watchWorkspaceResync';

const wifi = { type: 'WIFI', isConnected: true };
const cell = { type: 'CELLULAR' };
const captive = { ...wifi, isInternetReachable: false };

// Being active already is no return to the foreground, and losing reachability is no reason, while
// regaining it is. Where the first state can't be had, the first one told serves only as the base
// for comparison.
test.each<[NetworkState | undefined, (string | NetworkState)[], string[]]>([
  [wifi, ['active', 'background', 'active'], ['foreground']],
  [wifi, [wifi, cell], ['network']],
  [wifi, [captive], []],
  [captive, [wifi], ['network']],
  [undefined, [wifi], []],
  [undefined, [wifi, cell], ['network']],
])('from %j, after %j: %j', async (first, changes, reasons) => {
  const heard: string[] = [];
  let tellAppState = (_state: string) => {};
  let tellNetwork = (_state: NetworkState) => {};
  watchWorkspaceResync(
    {
      appState: 'active',
      network: first ? Promise.resolve(first) : Promise.reject(new Error('Unknown.')),
      onAppStateChange: (listener) => {
        tellAppState = listener;
        return () => {};
      },
      onNetworkChange: (listener) => {
        tellNetwork = listener;
        return () => {};
      },
    },
    (reason) => heard.push(reason),
  );
  // Gives the promise of the first network state its turn before the changes are told.
  await Promise.resolve();
  for (const change of changes) {
    if (typeof change === 'string') tellAppState(change);
    else tellNetwork(change);
  }
  expect(heard).toEqual(reasons);
});
