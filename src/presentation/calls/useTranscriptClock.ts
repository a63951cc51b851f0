import { useEffect, useMemo, useState } from 'react';
import type { LiveCallRecord } from '@/domain';
import { onPhoneClock, serviceNow } from '@/platform/serviceClock';
import { bindForegroundClock } from '../clocks/foregroundClock';
import { createDeadlineClock } from '../clocks/wakingClocks';

/**
 * The service's time, which moves on only when the transcript of one of the calls expires. Until the
 * service has answered it is the phone's own, and that may be years off.
 */
export function useTranscriptClock(calls: readonly LiveCallRecord[]): number {
  const [now, setNow] = useState(serviceNow);
  const { last, next } = useMemo(() => expiriesAround(calls, now), [calls, now]);
  const current = serviceNow();
  if (current < last || current >= next) setNow(current);
  const dueAt = onPhoneClock(next);
  useEffect(() => {
    if (dueAt === Infinity) return undefined;
    return bindForegroundClock(createDeadlineClock(dueAt, () => setNow(serviceNow())));
  }, [dueAt]);
  return now;
}

function expiriesAround(calls: readonly LiveCallRecord[], now: number) {
  let last = -Infinity;
  let next = Infinity;
  for (const { transcriptExpiresAt = Infinity } of calls) {
    if (transcriptExpiresAt <= now) last = Math.max(last, transcriptExpiresAt);
    else next = Math.min(next, transcriptExpiresAt);
  }
  return { last, next };
}
