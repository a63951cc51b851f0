/*
 * Lets an owner mark a transcript as reviewed or delete a call's audio at once, storing the
 * changed call either way.
 */
import {
  deletedRecording,
  markTranscriptReviewed,
  requestAudioDeletion,
} from '@/domain/calls/recording/audioDeletion';
import { post } from '../../endpoint';
import { phoneOf, storedCall } from '../../phone';
import { deleteAudioWhenDue } from './dueAudio';

export const reviewEndpoints = [
  post('/v1/calls/:id/review', ({ account, params }) => {
    const { call } = markTranscriptReviewed(storedCall(account, params.id), Date.now());
    phoneOf(account).calls.set(call.id, call);
    // A review can bring the deletion forward. The call must be stored first, because this reads
    // it from the map.
    deleteAudioWhenDue(account, call.id);
  }),
  post('/v1/calls/:id/recording/delete', ({ account, params }) => {
    const call = storedCall(account, params.id);
    const processing = [call.postCallStatus, call.recording?.status].includes('processing');
    // If the request changes nothing, the stored call is left as it was.
    if (!requestAudioDeletion(call, processing).changed) return;
    const deletion = { reason: 'manual', requestedAt: Date.now(), completedAt: Date.now() };
    const recording = deletedRecording(call.recording, deletion);
    phoneOf(account).calls.set(call.id, { ...call, recording });
  }),
];
