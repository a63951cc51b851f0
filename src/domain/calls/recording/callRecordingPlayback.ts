import type { LiveCallRecord } from '../callRecord';
import { isTerminalCallStatus } from '../callStatuses';

/** How long after the call's creation its recording starts. */
export function callRecordingPlaybackOffsetMs(
  call: Pick<LiveCallRecord, 'recording' | 'transport' | 'answeredAt' | 'createdAt'>,
): number | undefined {
  const stored = call.recording?.playbackStartOffsetMs;
  if (stored !== undefined) return stored;
  return call.transport === 'room' && call.answeredAt !== undefined
    ? Math.max(call.answeredAt - call.createdAt, 0)
    : undefined;
}

/**
 * Whether a kept recording can be played. Unless only a ready one will do, the tracks of an ended
 * call serve while their mix is being made, or has failed.
 */
export function retainedRecordingPlaybackReady(
  { recording, status }: Pick<LiveCallRecord, 'recording' | 'status'>,
  readyOnly: boolean,
): boolean {
  if (!recording?.channels?.length || recording.deletion) return false;
  if (recording.status === 'ready') return true;
  return (
    !readyOnly &&
    isTerminalCallStatus(status) &&
    (recording.status === 'processing' || recording.status === 'failed')
  );
}
