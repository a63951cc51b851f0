/*
 * Plays the regeneration of a transcript in two steps. The request marks the call as processing
 * and answers at once; a timer later lets finish put the given names into the transcript and
 * complete the call. Between the two, the stored status keeps a second regeneration out.
 */
import { refused } from '@/domain/calls/liveError';
import { regeneratedCallTranscript } from '@/domain/calls/transcript/callTranscriptChoice';
import { TranscriptRegenerationRequest } from '@/domain/calls/transcript/transcripts';
import { accept } from '../../accept';
import type { Account } from '../../account';
import { post } from '../../endpoint';
import { phoneOf, storedCall } from '../../phone';
import { deleteAudioWhenDue } from './dueAudio';

const regenerationMs = 3000;

export const transcriptRegenerationEndpoint = post(
  '/v1/calls/:id/transcript-regenerations',
  ({ account, params, body }) => {
    const sentence = 'Give each speaker one to four names.';
    const request = accept(TranscriptRegenerationRequest, body, sentence);
    const call = storedCall(account, params.id);
    if (call.postCallStatus === 'processing') {
      throw refused(409, 'The transcript and summary are still being prepared.');
    }
    phoneOf(account).calls.set(call.id, { ...call, postCallStatus: 'processing' });
    const requestedAt = Date.now();
    // With unref, a waiting regeneration doesn't keep the process alive.
    setTimeout(() => finish(account, call.id, request, requestedAt), regenerationMs).unref();
  },
);

/** Nothing is transcribed anew here: the voices only get their names. */
function finish(
  account: Account,
  id: string,
  request: TranscriptRegenerationRequest,
  requestedAt: number,
): void {
  const { calls } = phoneOf(account);
  // Read again, since the call may have changed or gone during the wait.
  const call = calls.get(id);
  if (!call) return;
  // A call that was never regenerated counts as revision 0, so its first regeneration becomes 1.
  const { revision = 0, detectedLanguage } = call.transcriptRevision ?? {};
  calls.set(id, {
    ...call,
    ...regeneratedCallTranscript(call, [], request.speakerLabels),
    transcriptRevision: { revision: revision + 1, requestedAt, detectedLanguage, ...request },
    postCallStatus: 'complete',
    postCallError: undefined,
  });
  // Checked again now that the call is complete and stored.
  deleteAudioWhenDue(account, id);
}
