import { taggedError } from '../../base/taggedError';
import type { LiveCallRecord } from '../callRecord';
import type { CallRecordingSettings } from '../callRecordingSettings';
import { isTerminalCallStatus } from '../callStatuses';

/** The service's own call record, which also knows how the saving of its audio went. */
export type RecordedCall = LiveCallRecord & {
  recordingPaused?: boolean;
  /** Part of the call was not saved. */
  recordingHasGaps?: boolean;
};

export class RecordingPolicyError extends taggedError('RecordingPolicyError')<{
  status: number;
  message: string;
}> {}

export function callRecordingEnabled(
  call: Pick<RecordedCall, 'recordAudio' | 'recordingPaused'>,
): boolean {
  return call.recordAudio === true && !call.recordingPaused;
}

/** Switches the saving of audio during a live call. Switching it off pauses it. */
export function setCallRecording(
  call: RecordedCall | undefined,
  enabled: boolean,
  settings: Pick<CallRecordingSettings, 'audioRetention'>,
): RecordedCall {
  if (!call) throw new RecordingPolicyError({ status: 404, message: 'Call not found.' });
  const changeable =
    !isTerminalCallStatus(call.status) && !call.recording?.deletion && call.transport === 'room';
  if (!changeable) {
    throw new RecordingPolicyError({
      status: 409,
      message: 'Recording cannot be changed for this call.',
    });
  }
  if (!enabled) return { ...call, recordingPaused: true, recordingHasGaps: true };
  return {
    ...call,
    capture: true,
    recordAudio: true,
    recordingPaused: false,
    // Audio that was not saved from the start stays missing; a pause has left its mark already.
    ...(!call.recordAudio && { recordingHasGaps: true }),
    audioRetention: call.audioRetention ?? settings.audioRetention,
  };
}
