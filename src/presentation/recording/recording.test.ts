/*
 * Checks the wording and decisions around recordings: settings, retention, the player, and the
 * state of the work after a call. Tables hold the cases, with records built from fixtures and
 * overridden field by field. The player cases use noon for both the present and the opening time
 * and treat the call as ended, so expiry and deletion can be tested exactly at their limits.
 */
import { type CallRecording, defaultCallRecordingSettings, SettingReviewRequired } from '@/domain';
import { ana, type CallFields, noon, playable, record } from '../records.fixture';
import { recordingPlayerModel } from './playback';
import { missingAudioLabel, postCallFailure, postCallState, shouldReportReview } from './postCall';
import { contactRecordingNote, editRecordingList, needsRecordingSetup } from './recordingSettings';
import { audioRetentionSummary } from './retention';

const DAY = 86_400_000;

test('an exception is saved once, and never to the list of another mode', () => {
  // editRecordingList returns a function from settings to settings, so the same edit can be
  // applied to whatever settings are current. Applying it twice here still leaves a single entry.
  const add = editRecordingList('all', [ana, '5550123'], true);
  expect(add(add(defaultCallRecordingSettings)).exceptWhenAll).toEqual([ana]);
  // The edit was made for the mode 'all'. Against settings in the mode 'none' it throws instead of
  // changing the other list.
  expect(() => add({ ...defaultCallRecordingSettings, mode: 'none' })).toThrow(
    SettingReviewRequired,
  );
});

// The second value says whether the contact's numbers are on the exception list, and an exception
// reverses the mode. Audio is kept under 'all' with none listed and under 'none' with all listed;
// the other two pairs give a transcript alone.
test.each([
  ['all', 'none', 'Calls with Ana keep audio.'],
  ['none', 'all', 'Calls with Ana keep audio.'],
  ['all', 'all', 'Calls with Ana are transcribed without keeping audio.'],
  ['none', 'none', 'Calls with Ana are transcribed without keeping audio.'],
] as const)('recording %s with %s numbers listed: %s', (mode, listed, note) => {
  expect(contactRecordingNote('Ana', mode, listed)).toBe(note);
});

// The base case needs a choice, and each further row changes one fact that removes the need. An
// undefined disclosure differs from null: null asks for the choice, undefined doesn't. The same
// goes for facts that come from the cache, or an account whose lines have no voice.
test.each([
  [{}, true],
  [{ provenance: 'cache' }, false],
  [{ disclosure: undefined }, false],
  [{ lines: [{ voice: false }] }, false],
] as const)('with %j the choice is still to be made: %s', (facts, needed) => {
  const fresh = { connected: true, disclosure: null, lines: [{ voice: true }] };
  expect(needsRecordingSetup({ ...fresh, provenance: 'network', ...facts })).toBe(needed);
});

// With an expiry time the sentence names the day, and without one it falls back to general words.
// The retention 'new' still gets a usable sentence.
test.each([
  [
    'after-review',
    noon,
    'Audio deletes 24 hours after your first review of the finished call, or by Mar 4, whichever comes first.',
  ],
  [
    'after-summary',
    undefined,
    'Audio deletes once the summary is ready, or at its normal 7-day expiry, whichever comes first.',
  ],
  ['keep', noon, 'Audio is available until Mar 4.'],
  ['new', undefined, 'Audio is available until the recording expires.'],
])('retention %s until %s: %s', (retention, expiresAt, sentence) => {
  expect(audioRetentionSummary(retention, expiresAt)).toBe(sentence);
});

/**
 * Builds an expired recording with a deletion that is under way, or finished if a completion time
 * is given.
 */
const deleting = (requestedAt: number, completedAt?: number): CallRecording => ({
  status: 'expired',
  deletion: { reason: 'after-review', requestedAt, completedAt },
});

// The columns after the notice are whether it plays and whether it can be deleted. The deletion
// rows fix the limit: a request exactly one day old still reads 'Deleting audio…', and one
// millisecond more makes it delayed. A zero-length recording shows that the two flags are
// independent.
test.each<[CallRecording, RegExp, boolean, boolean]>([
  [playable, /^$/, true, true],
  [{ ...playable, playbackDurationSeconds: 0 }, /^$/, false, true],
  [{ ...playable, expiresAt: noon }, /^This recording has expired/, false, false],
  [{ status: 'recording' }, /^Processing recording…$/, false, false],
  [{ status: 'failed' }, /^The recording couldn't be saved/, false, true],
  [deleting(noon - DAY), /^Deleting audio…/, false, false],
  [deleting(noon - DAY - 1), /^Audio deletion is delayed/, false, false],
  [deleting(0, 1), /^Audio deleted after review\. The transcript/, false, false],
])('the player of an ended call with %j says %s', (recording, notice, plays, deletable) => {
  const model = recordingPlayerModel(recording, { now: noon, openedAt: noon, live: false });
  // A missing notice becomes an empty string, so the pattern /^$/ demands that there is none.
  expect(model.notice?.text ?? '').toMatch(notice);
  expect([model.fullCall !== undefined, model.deletable]).toEqual([plays, deletable]);
});

// The rows fix the order of the checks: no capture wins even with recordAudio true, and audio that
// wasn't kept wins over processing that is still going on.
test.each<[CallFields, string]>([
  [{ capture: false, recordAudio: true }, 'Not saved'],
  [{ recordAudio: false, postCallStatus: 'processing' }, "Audio wasn't kept for this call"],
  [{ postCallStatus: 'processing' }, 'Audio not available yet'],
  [{}, 'No audio available'],
])('without audio %j says %s', (fields, label) => {
  expect(missingAudioLabel(record(fields))).toBe(label);
});

test('work after the call that only waits for the recording has not failed', () => {
  const waiting = record({
    postCallStatus: 'failed',
    postCallError: 'Transcript STILL PENDING.',
    recording: { status: 'processing' },
  });
  // A failed status with a recording still processing counts as processing, and the error is
  // hidden because the match ignores case.
  expect([postCallState(waiting), postCallFailure(waiting)]).toEqual(['processing', undefined]);
  // Without the space between the words the pattern doesn't match, so the error is passed on
  // unchanged.
  expect(postCallFailure(record({ postCallError: 'stillpending' }))).toBe('stillpending');
});

// The base record is complete with the summary 'A leak.', which counts as a first review. A blank
// summary leaves nothing to review, since the text is trimmed, and an earlier review or unfinished
// work also gives false.
test.each<[CallFields, boolean]>([
  [{}, true],
  [{ summary: ' ' }, false],
  [{ transcriptReviewedAt: 1 }, false],
  [{ postCallStatus: 'processing' }, false],
])('opening a finished call with %j is its first review: %s', (fields, first) => {
  const finished = record({ postCallStatus: 'complete', summary: 'A leak.', ...fields });
  expect(shouldReportReview(finished)).toBe(first);
});
