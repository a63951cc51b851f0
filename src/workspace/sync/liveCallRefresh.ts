import { busyRetryAfterMs } from '@/data';
import type { LiveCallRecord } from '@/domain';
import { ownerInOrJoining } from '@/presentation';

const LIVE_CALL_REFRESH_MS = 2000;

type FollowedCall = Partial<Pick<LiveCallRecord, 'mode' | 'assistance' | 'participation'>>;

/** The owner is in this call or about to be, so it must not depend on the stream alone. */
export function needsLiveRefresh({ mode, assistance, participation }: FollowedCall): boolean {
  return mode === 'direct' || Boolean(assistance) || ownerInOrJoining(participation);
}

/** Reads again and again, never twice at once, until what comes back is called. */
export function startLiveCallRefresh(refresh: () => Promise<unknown>): () => void {
  let stopped = false;
  let timer = setTimeout(read, LIVE_CALL_REFRESH_MS);

  async function read() {
    const busyMs = await refresh().then(() => 0, busyRetryAfterMs);
    if (!stopped) timer = setTimeout(read, Math.max(LIVE_CALL_REFRESH_MS, busyMs ?? 0));
  }

  return () => {
    stopped = true;
    clearTimeout(timer);
  };
}
