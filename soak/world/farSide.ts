import type { SyncedCall } from '@/domain';
import { wishesOf } from '../../sandbox/endpoints/calls/outgoing';
import { phoneOf } from '../../sandbox/phone';
import type { Sandbox } from '../../sandbox/sandbox';
import { places } from './accounts';

/** The people who are called: they never hang up, and remember which calls rang their phone. */
export function watchFarSide(sandbox: Sandbox): (call: SyncedCall) => boolean {
  const rung = new Set<string>();
  for (const place of places) {
    const account = sandbox.account(place.id);
    Object.defineProperty(wishesOf(account), 'next', { get: () => ({ hold: true }), set() {} });
    const { calls } = phoneOf(account);
    const store = calls.set.bind(calls);
    calls.set = (id, call) => {
      if (call.status === 'ringing') rung.add(id);
      return store(id, call);
    };
  }
  return ({ id }) => rung.has(id);
}
