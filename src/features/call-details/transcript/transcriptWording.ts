/*
 * Chooses the words that go with a call's transcript: its title, the notes beside a readable one,
 * and the reason given where there is none. Each answer is worked out afresh from the call record,
 * with the post-call state as the main guide. In the title and the notes, the live transcription
 * status counts only when there is no post-call state. A saved revision softens processing and
 * failure, because there is then an earlier text to show.
 */
import type { LiveCallRecord } from '@/domain';
import {
  meetingTranscriptNotice,
  postCallFailure,
  postCallState,
  savedRevision,
  transcriptExpired,
  transcriptFailedMessage,
  transcriptFailedOverCaptions,
  transcriptState,
} from '@/presentation';

export type TranscriptNote = { text: string; alert: boolean };

const quiet = (text: string): TranscriptNote => ({ text, alert: false });
const alert = (text: string): TranscriptNote => ({ text, alert: true });

/**
 * Text of nothing but white space doesn't count, but a single segment is enough without any text.
 */
export function hasTranscript({ transcript, transcriptSegments }: LiveCallRecord): boolean {
  return Boolean(transcript.trim() || transcriptSegments?.length);
}

export function transcriptTitle(call: LiveCallRecord): string {
  const state = postCallState(call);
  // With a saved revision the title stays 'Transcript' even while an update runs or after it has
  // failed.
  if ((state === 'processing' || state === 'failed') && !savedRevision(call)) {
    return 'Live captions (draft)';
  }
  // Any other post-call state gives 'Transcript', even if live transcription had failed. Without a
  // state, that failure leaves 'Live captions'.
  return state || call.transcriptionStatus !== 'failed' ? 'Transcript' : 'Live captions';
}

export function transcriptNotes(call: LiveCallRecord): TranscriptNote[] {
  const untimed = call.transcriptTiming === 'untimed';
  // The timing note comes first and the two are independent, so the list holds none, one or both.
  return [
    untimed ? quiet('Turn timing is unavailable for this transcript.') : undefined,
    makingNote(call),
  ].filter((note) => note !== undefined);
}

/** How it stands with the work on a transcript that can be read already. */
function makingNote(call: LiveCallRecord): TranscriptNote | undefined {
  const state = postCallState(call);
  if (state === 'processing') {
    return quiet(
      savedRevision(call)
        ? 'The last saved transcript remains visible while the new revision processes.'
        : 'A final English transcript is being made from the full recording. These live captions may change.',
    );
  }
  if (state === 'failed') {
    const plainly = savedRevision(call)
      ? 'The update failed. The last saved transcript is shown below.'
      : transcriptFailedOverCaptions;
    return alert(postCallFailure(call) ?? plainly);
  }
  // Here `alert` is the message itself, not a flag. A post-call state makes this false, so a live
  // interruption is no longer reported once later work has begun.
  const interrupted = !state && transcriptState(call).alert;
  return interrupted ? alert(interrupted) : undefined;
}

/** Why there is no transcript. `making`: one is being made, or failed to be. */
export function missingTranscript(call: LiveCallRecord): TranscriptNote & { making: boolean } {
  // The meeting notice goes before everything else, and work under way or failed goes before the
  // capture setting. A call with capture off therefore still reports a transcript that is being
  // made.
  const notice = meetingTranscriptNotice(call);
  if (notice) return { ...quiet(notice), making: false };
  const state = postCallState(call);
  if (state === 'processing') {
    return { ...quiet('Creating an English transcript from the full recording.'), making: true };
  }
  if (state === 'failed') {
    return {
      ...alert(postCallFailure(call) ?? transcriptFailedMessage(call.recording)),
      making: true,
    };
  }
  if (!call.capture) return { ...quiet('Transcript saving was off for this call.'), making: false };
  const text = transcriptExpired(call) ? 'Transcript expired' : 'No transcript was saved.';
  return { ...quiet(text), making: false };
}

/** It is offered unless the transcript is known to be English. */
export function transcriptTranslationAvailable({ transcriptRevision }: LiveCallRecord): boolean {
  // 'en', 'eng', 'en-US' and 'EN_gb' count as English, but 'enm' doesn't, since a separator or the
  // end must follow. A missing language becomes an empty string, which doesn't match, so
  // translation is offered.
  return !/^eng?(?:[-_]|$)/i.test(transcriptRevision?.detectedLanguage?.trim() ?? '');
}
