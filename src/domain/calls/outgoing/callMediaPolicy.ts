import type { LiveCallRecord } from '../callRecord';
import {
  type CallRecordingSettings,
  defaultCallRecordingSettings,
  resolveCallAudio,
} from '../callRecordingSettings';
import { refused } from '../liveError';
import type { CallInput } from './callInput';

/** What is kept of a new call: captions with the transcript, and the audio. */
export type CallMediaPolicy = Pick<LiveCallRecord, 'capture' | 'recordAudio' | 'audioRetention'>;

export function incomingCallMediaPolicy(
  settings: CallRecordingSettings = defaultCallRecordingSettings,
  callerNumber?: string,
): CallMediaPolicy {
  return mediaPolicy(true, resolveCallAudio(settings, callerNumber));
}

/**
 * Asking for a recording is not enough to get one: only a request that carries the recording
 * policy overrides the owner's settings, though any request can do without.
 */
export function outgoingCallMediaPolicy(
  input: Pick<CallInput, 'capture' | 'recordAudio' | 'recordingPolicy'>,
  settings: CallRecordingSettings,
  destination: string,
): CallMediaPolicy {
  const { capture = true, recordAudio: asked, recordingPolicy } = input;
  if (asked && !capture) {
    throw refused(400, 'Turn on transcription before saving a call recording.');
  }
  const audio = resolveCallAudio(settings, destination);
  const chosen =
    recordingPolicy === 1 ? (asked ?? audio.recordAudio) : asked !== false && audio.recordAudio;
  return mediaPolicy(capture, { ...audio, recordAudio: capture && chosen });
}

function mediaPolicy(
  capture: boolean,
  { recordAudio, audioRetention }: ReturnType<typeof resolveCallAudio>,
): CallMediaPolicy {
  return { capture, recordAudio, ...(recordAudio && { audioRetention }) };
}
