/*
 * Answers a request to regenerate a call's transcript by storing a new record of the call in place
 * of the old one, with the speaker labels of the request and a revision one higher.
 */
import { regeneratedCallTranscript } from '@/domain/calls/transcript/callTranscriptChoice';
import { TranscriptRegenerationRequest } from '@/domain/calls/transcript/transcripts';
import { accept } from '../accept';
import { post } from '../endpoint';
import { phoneOf, storedCall } from '../phone';

export const transcriptRegenerationEndpoints = [
  post('/v1/calls/:id/transcript-regenerations', ({ account, params, body }) => {
    const sentence = 'Give each speaker one to four names.';
    const request = accept(TranscriptRegenerationRequest, body, sentence);
    // A call that has no revision counts as 0, so its first regeneration is stored as 1 and the
    // next as 2. The record is replaced and not changed in place, as what the app is shown of a
    // call is remembered by object.
    const call = storedCall(account, params.id);
    // Nothing is transcribed anew here: the voices only get their names.
    phoneOf(account).calls.set(call.id, {
      ...call,
      ...regeneratedCallTranscript(call, [], request.speakerLabels),
      transcriptRevision: {
        revision: (call.transcriptRevision?.revision ?? 0) + 1,
        requestedAt: Date.now(),
        ...request,
      },
    });
  }),
];
