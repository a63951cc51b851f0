import { useEffect, useEffectEvent, useRef } from 'react';
import type { LiveCallRecord } from '@/domain';
import { shouldReportReview } from '@/presentation';

/** Tells the service, once, that a finished call has been looked at. Its audio may be deleted after that. */
export function useReviewReport(
  call: LiveCallRecord,
  report?: (callId: string) => Promise<unknown>,
): void {
  const reported = useRef<string>(undefined);
  const due = report !== undefined && shouldReportReview(call);
  const send = useEffectEvent((callId: string) => void report?.(callId).catch(() => {}));
  useEffect(() => {
    if (!due || reported.current === call.id) return;
    reported.current = call.id;
    send(call.id);
  }, [call.id, due]);
}
