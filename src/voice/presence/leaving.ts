import type { DevicePresenceReport } from '@/domain';
import { createStore } from '@/state';
import { post } from '../callRequests';
import { ignoreFailure } from '../settlement';

/** Whether the session of each sign-out is still held: one that has ended holds up nobody. */
const leaving = createStore<readonly (() => boolean)[]>([]);
let reported: Promise<unknown> = Promise.resolve();

/** Leaves a session without presence runs, until the function that comes back is called. */
export function leavePresence(isHeld: () => boolean): () => void {
  leaving.set((all) => [...all, isHeld]);
  return () => leaving.set((all) => all.filter((other) => other !== isHeld));
}

/** Has a run going, but not while its owner is leaving. The function that comes back ends it. */
export function unlessLeaving(start: () => () => void): () => void {
  let stop: (() => void) | undefined;
  const follow = () => {
    stop?.();
    stop = leaving.get().some((isHeld) => isHeld()) ? undefined : start();
  };
  const unfollow = leaving.subscribe(follow);
  follow();
  return () => {
    unfollow();
    stop?.();
  };
}

export function reportPresence(report: DevicePresenceReport): Promise<unknown> {
  const sent = post('/v1/devices/presence', report);
  reported = Promise.all([reported, sent.catch(ignoreFailure)]).then(ignoreFailure);
  return sent;
}

/** Settles with the reports on their way: what is sent before that could reach the service first. */
export const presenceReported = () => reported;
