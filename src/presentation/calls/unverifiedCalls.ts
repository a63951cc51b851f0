import type { MarkedCall } from './droppedCalls';
import { callIsLive } from './callStatus';

const lastMarked = new WeakMap<MarkedCall, MarkedCall>();

/**
 * While the service is out of reach, nobody knows whether a call that was live has ended, unless it is
 * the one on this device.
 */
export function withUnverifiedCalls(
  calls: readonly MarkedCall[],
  outOfReach: boolean,
  callHere: string | undefined,
): readonly MarkedCall[] {
  if (!outOfReach) return calls;
  return calls.map((call) => {
    if (!callIsLive(call.status) || call.id === callHere) return call;
    const marked = lastMarked.get(call) ?? { ...call, unverified: true };
    lastMarked.set(call, marked);
    return marked;
  });
}
