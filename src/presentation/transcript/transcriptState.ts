import type { LiveCallRecord } from '@/domain';

export type TranscriptState = {
  /** Warns that the captions have stopped. */
  alert?: string;
  /** Stands in for the turns while there are none. */
  empty: string;
};

const NONE_CAPTURED = 'No captions were captured.';

export function transcriptState(call: LiveCallRecord): TranscriptState {
  if (call.transcriptionStatus === 'failed') {
    const interrupted = 'Live captions were interrupted. The call continued without them.';
    return { alert: call.transcriptionError || interrupted, empty: NONE_CAPTURED };
  }
  if (!call.capture) return { empty: 'Captions are off for this call.' };
  return { empty: call.transcriptionStatus === 'complete' ? NONE_CAPTURED : 'Listening…' };
}

export function hasTranscriptText({
  transcript,
  transcriptSegments = [],
}: LiveCallRecord): boolean {
  return transcript.trim() !== '' || transcriptSegments.some(({ text }) => text.trim() !== '');
}

/** Whether the transcript was made after the call, and so is more than its live captions. */
export function savedRevision(call: LiveCallRecord): boolean {
  const { transcriptRevision, transcriptSegments = [] } = call;
  return transcriptRevision !== undefined || transcriptSegments.some(madeAfterCall);
}

/** A segment that was transcribed from the recording, and not captioned as it was spoken. */
export function madeAfterCall({ id }: { id: string }): boolean {
  return id.startsWith('post-call:') || id.startsWith('carrier:');
}

/** Why the notes of a meeting have no transcript. */
export function meetingTranscriptNotice(call: LiveCallRecord): string | undefined {
  if (!call.meeting || hasTranscriptText(call)) return undefined;
  if (call.transcriptionStatus === 'complete') return 'No speech captured';
  const hadOne = call.transcriptRevision !== undefined || call.postCallStatus === 'complete';
  return call.capture && call.transcriptionStatus === 'idle' && hadOne
    ? 'Transcript expired'
    : undefined;
}
