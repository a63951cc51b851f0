import { heldSession } from '@/api';
import type { DevicePresenceReport } from '@/domain';
import { createStore } from '@/state';
import { post } from '../callRequests';
import { ignoreFailure } from '../settlement';

/** The session that its owner is signing out of. */
const leaving = createStore<{ isHeld(): boolean } | null>(null);
let latestReport: Promise<unknown> = Promise.resolve();

/** Ends every presence run of the session stored now. The function that comes back begins them anew. */
export function leavePresence(): () => void {
  const session = { isHeld: heldSession() };
  leaving.set(session);
  return () => leaving.set((latest) => (latest === session ? null : latest));
}

/** Has a run going, but not while its owner is leaving. The function that comes back ends it. */
export function unlessLeaving(start: () => () => void): () => void {
  let stop: (() => void) | undefined;
  const follow = () => {
    stop?.();
    stop = leaving.get()?.isHeld() ? undefined : start();
  };
  const unfollow = leaving.subscribe(follow);
  follow();
  return () => {
    unfollow();
    stop?.();
  };
}

export function reportPresence(report: DevicePresenceReport): Promise<unknown> {
  return (latestReport = post('/v1/devices/presence', report));
}

/** Settles with the latest report: one that is sent before that could reach the service first. */
export const presenceReported = () => latestReport.catch(ignoreFailure);
