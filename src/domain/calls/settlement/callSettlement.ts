/*
 * Turns a call whose end nobody reported into a finished record. The settlement and the status
 * before it decide the final status and error, and the remaining fields are carried over into a
 * copy, with the assistant taken off.
 */
import type { LiveCallRecord } from '../callRecord';

/** How a call whose end was never reported is taken to have gone. */
export type CallSettlement = 'device-never-joined' | 'never-confirmed' | 'abandoned' | 'ended';

type SettledCall = Pick<LiveCallRecord, 'status' | 'error' | 'assistantJoined' | 'assistantStatus'>;

/** The call's final record, with the assistant off the line. */
export function settleCall<Call extends SettledCall>(call: Call, settlement: CallSettlement): Call {
  // The old error is taken out first, so that the key is absent, not undefined, when no error
  // remains.
  const { error: _, ...rest } = call;
  const { status, error } = settled(call, settlement);
  // Other assistant statuses, such as `failed`, are kept as they are.
  const assistantOnCall = call.assistantStatus === 'joining' || call.assistantStatus === 'active';
  return {
    ...rest,
    status,
    ...(error !== undefined && { error }),
    ...(call.assistantJoined && { assistantJoined: false }),
    ...(assistantOnCall && { assistantStatus: 'off' }),
  } as Call;
}

function settled(
  { status, error }: SettledCall,
  settlement: CallSettlement,
): { status: string; error?: string } {
  // Only a call that was in progress can end as completed.
  const talked = status === 'in-progress';
  switch (settlement) {
    case 'device-never-joined':
      return { status: 'canceled', error };
    case 'never-confirmed':
      return { status: 'failed', error: 'The carrier never confirmed this call.' };
    case 'abandoned':
      return {
        status: talked ? 'completed' : 'failed',
        error: 'The carrier could not confirm that this call ended.',
      };
    case 'ended':
      if (talked) return { status: 'completed', error };
      if (status === 'awaiting-client') return { status: 'canceled', error };
      // An error already on the call is kept before the general text is used.
      return {
        status: 'failed',
        error: error ?? 'The carrier never reported how this call ended.',
      };
  }
}
