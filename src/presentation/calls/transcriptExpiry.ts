import { useEffect, useMemo, useState } from 'react';
import type { LiveCallRecord } from '@/domain';
import { onPhoneClock, serviceNow } from '@/platform/serviceClock';
import { bindForegroundClock } from '../clocks/foregroundClock';
import { createDeadlineClock } from '../clocks/wakingClocks';

/** From then on the transcript counts as gone, also when the service still sends it. */
export function transcriptExpired(
  { transcriptExpiresAt = Infinity }: LiveCallRecord,
  now = serviceNow(),
): boolean {
  return transcriptExpiresAt <= now;
}

/** The service's time. It moves on only when the transcript of one of the calls expires. */
export function useTranscriptClock(calls: readonly LiveCallRecord[]): number {
  const [now, setNow] = useState(serviceNow);
  const next = useMemo(() => nextExpiry(calls, now), [calls, now]);
  useEffect(() => {
    if (next === Infinity) return undefined;
    const onDue = () => setNow(Math.max(next, serviceNow()));
    return bindForegroundClock(createDeadlineClock(onPhoneClock(next), onDue));
  }, [next]);
  return now;
}

function nextExpiry(calls: readonly LiveCallRecord[], now: number): number {
  let next = Infinity;
  for (const { transcriptExpiresAt = Infinity } of calls) {
    if (transcriptExpiresAt > now && transcriptExpiresAt < next) next = transcriptExpiresAt;
  }
  return next;
}
