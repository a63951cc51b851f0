/*
 * Maps the end of a call to its final status. The rules run from the most specific to the most
 * general, and the first match wins.
 */
import type { LiveCallRecord } from '../callRecord';

export type HangupOutcome =
  | { status: 'no-answer' | 'busy' | 'canceled' | 'completed' }
  | { status: 'failed'; error: string };

/** The final status of a call from the carrier's hang-up cause and SIP response code. */
export function carrierHangupOutcome(
  call: Pick<LiveCallRecord, 'direction' | 'mode' | 'status'>,
  cause: string | undefined,
  sipCode: string | undefined,
): HangupOutcome {
  // The cause is tested before the code, so a timeout reported with 486 is no answer, not busy.
  if (cause === 'timeout' || cause === 'no_answer') return { status: 'no-answer' };
  if (cause === 'user_busy' || sipCode === '486') return { status: 'busy' };
  if (cause === 'originator_cancel') return { status: 'canceled' };
  const neverConnected =
    call.direction === 'outgoing' && call.mode === 'direct' && call.status !== 'in-progress';
  // Any code from 400 to 699 means failure, even for a call in progress; a missing code does not.
  if (!neverConnected && !/^[456]\d\d$/.test(sipCode ?? '')) return { status: 'completed' };
  return {
    status: 'failed',
    error:
      sipCode === '403'
        ? 'The carrier blocked this destination. Check international calling access.'
        : 'The call could not connect to the destination.',
  };
}
