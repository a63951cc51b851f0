/*
 * Chooses the one line of small text that tells how a call stands. A recovery message comes first,
 * then the running time of a connected call, then the status. The hook is exported as well, for
 * callers that lay out the text themselves.
 */
import { elapsedLabel, lineSuffix, useCallNow } from '@/presentation';
import { T } from '@/ui';
import type { OngoingCallSummary } from './ongoingCallSummary';

type Shown = Pick<OngoingCallSummary, 'connected' | 'startedAt' | 'status' | 'line' | 'recovery'>;

/** The running time of a connected call, else its status. */
export function useTimeOrStatus({ connected, startedAt, status, recovery }: Shown): string {
  // A recovery message takes the place of the time, so no clock is asked for while it shows.
  const now = useCallNow(connected && !recovery);
  return connected ? elapsedLabel(startedAt, now) : status;
}

type CallDetailLineProps = { summary: Shown; timeOnly?: boolean; lines?: number };

/**
 * `lines` applies to the recovery message alone; the time or status keeps to one line.
 */
export function CallDetailLine({ summary, timeOnly = false, lines = 1 }: CallDetailLineProps) {
  const time = useTimeOrStatus(summary);
  if (summary.recovery) return <RecoveryLine message={summary.recovery.message} lines={lines} />;
  return (
    <T variant="footnote" color="labelSecondary" tabular numberOfLines={1}>
      {timeOnly ? time : time + lineSuffix(summary)}
    </T>
  );
}

export function RecoveryLine({ message, lines }: { message: string; lines: number }) {
  return (
    <T variant="footnote" color="warning" numberOfLines={lines}>
      {message}
    </T>
  );
}
