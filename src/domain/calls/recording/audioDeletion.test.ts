/*
 * Exercises the rules by which an ended call loses its audio: when deletion falls due, what record
 * is left, and when a review or a manual request is accepted. Cases lay a few fields over a shared
 * call that has ended with its post-call work complete and a ready recording, so a row shows just
 * what differs. Times are in milliseconds, counted from the answer at 0.
 */
import type { CallRecording, LiveCallRecord } from '../callRecord';
import { exampleCall } from '../callRecord.fixture';
import {
  audioDeletionDue,
  deletedRecording,
  markTranscriptReviewed,
  requestAudioDeletion,
} from './audioDeletion';

const day = 24 * 60 * 60_000;
const recording: CallRecording = { status: 'ready' };
/** Answered at 0, ended at 60000. */
const call = exampleCall({
  createdAt: -5000,
  answeredAt: 0,
  durationSeconds: 60,
  postCallStatus: 'complete',
  recording,
});
const deletion = { reason: 'manual', requestedAt: 7 };
/**
 * This call has not ended, yet a repeated request for it succeeds below. That holds only while an
 * existing deletion is looked at before the status.
 */
const deleted = exampleCall({ status: 'ringing', recording: { status: 'expired', deletion } });

/**
 * Without an expiry of its own, audio lasts seven days past the end. An unanswered call counts
 * from its creation: -5000 + 60 * 1000 = 55000. An early reason must fall strictly before the
 * expiry to win, so in the last row, where both give 2 * day, the reason is 'expired'.
 */
const due: [string, Partial<LiveCallRecord>, ReturnType<typeof audioDeletionDue>][] = [
  ['a live call', { status: 'in-progress' }, undefined],
  ['a deleted recording', { recording: { ...recording, deletion } }, undefined],
  ['kept audio', {}, { at: 60_000 + 7 * day, reason: 'expired' }],
  [
    'a call that was never answered',
    { answeredAt: undefined },
    { at: 55_000 + 7 * day, reason: 'expired' },
  ],
  [
    'a finished summary',
    { audioRetention: 'after-summary' },
    { at: 60_000, reason: 'after-summary' },
  ],
  [
    'a summary in the making',
    { audioRetention: 'after-summary', postCallStatus: 'processing' },
    { at: 60_000 + 7 * day, reason: 'expired' },
  ],
  [
    'a reviewed call',
    { audioRetention: 'after-review', transcriptReviewedAt: day },
    { at: 2 * day, reason: 'after-review' },
  ],
  [
    'a review that ends with the recording',
    {
      audioRetention: 'after-review',
      transcriptReviewedAt: day,
      recording: { ...recording, expiresAt: 2 * day },
    },
    { at: 2 * day, reason: 'expired' },
  ],
];

// `fields` is spread last, so an explicit undefined clears `answeredAt`, and a given `recording`
// replaces the whole object.
test.each(due)('%s', (_, fields, deletionDue) => {
  expect(audioDeletionDue({ ...call, ...fields })).toEqual(deletionDue);
});

test('a deleted recording keeps its expiry and says why it is gone', () => {
  const ready: CallRecording = { ...recording, expiresAt: 9, playbackUrl: '/audio' };
  // Strict equality also fails on keys that are present but undefined. The expiry is carried over,
  // while the playback URL must be gone.
  expect(deletedRecording(ready, deletion)).toStrictEqual({
    status: 'expired',
    channels: [],
    expiresAt: 9,
    deletion,
  });
  expect(deletedRecording(undefined, deletion)).not.toHaveProperty('expiresAt');
});

test('the first review counts', () => {
  const reviewed = markTranscriptReviewed(call, 5);
  expect(reviewed).toEqual({ call: { ...call, transcriptReviewedAt: 5 }, changed: true });
  // The second review at 9 leaves the time at 5, so reviewing again does not prolong the day of
  // grace.
  expect(markTranscriptReviewed(reviewed.call, 9)).toEqual({ call: reviewed.call, changed: false });

  const early = 'The transcript and summary are still being prepared.';
  // The `preparing` flag refuses a review even when the post-call status is already 'complete'.
  expect(() => markTranscriptReviewed(call, 5, true)).toThrow(early);
  // Failed post-call work is refused with the same message as unfinished work.
  expect(() => markTranscriptReviewed({ ...call, postCallStatus: 'failed' }, 5)).toThrow(early);
  expect(() => markTranscriptReviewed({ ...call, status: 'ringing' }, 5)).toThrow(
    'Review this call after it ends.',
  );
});

test('audio can be deleted once it is there, and again', () => {
  // The call comes back without a `deletion`: `changed: true` only says that the deletion may go
  // ahead.
  expect(requestAudioDeletion(call, false)).toEqual({ call, changed: true });
  expect(requestAudioDeletion(deleted, true)).toEqual({ call: deleted, changed: false });
});

// The second row passes `processing` as true and still expects 404, which fixes the order of the
// checks: a missing recording is reported before unfinished processing.
test.each([
  [{ status: 'in-progress' }, false, 409, 'Delete call audio after the call ends.'],
  [{ recording: undefined }, true, 404, 'This call has no saved audio.'],
  [{}, true, 409, "This call's audio is still being processed. Try again when it's ready."],
])('does not delete the audio of %j', (fields, processing, status, message) => {
  expect(() => requestAudioDeletion({ ...call, ...fields }, processing)).toThrow(
    expect.objectContaining({ status, message }),
  );
});
