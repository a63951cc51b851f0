/*
 * Checks the cards of calls that differ from one base call in a few fields; that base is an
 * incoming call of one minute. A row names only the parts of the card it is about, and
 * `toMatchObject` leaves the others open. The later tables check the label for what a call holds
 * and which records count as brief.
 */
import { assistantOn, call, type CallFields, noon, playable } from '../records.fixture';
import { callCardLabel, callCardModel, type CallCardModel } from './callCardModel';
import { briefCallRecord, callDetailsLabel } from './callMaterial';

const handled = { mode: 'delegate' } as const;
/**
 * Two rows share this, because an outcome of 'none' and the summary 'No request was captured.'
 * must read alike.
 */
const nothingLeft = { title: 'Assistant call', note: 'They didn’t leave a message.' };

// An undefined value in a row is a check too: a missed call must have no duration, and a drop
// whose status is still 'ringing' no end time. A call back is offered for missed and dropped
// calls, but not to 'anonymous' or '72975', nor while the status is uncertain. In the row with
// `media-lost`, 300_000 ms after noon gives both the five minutes and the 12:05.
test.each<[CallFields, Partial<CallCardModel>]>([
  [
    { direction: 'outgoing', durationSeconds: 75 },
    { spoken: 'Outgoing call, 1 minute', duration: '1 min', glyph: 'call_made' },
  ],
  [
    { status: 'no-answer' },
    {
      title: 'Missed call',
      glyph: 'call_missed',
      tone: 'destructive',
      duration: undefined,
      callBack: true,
    },
  ],
  [
    { status: 'no-answer', destination: 'anonymous' },
    { attention: true, callBack: false },
  ],
  [
    { destination: '72975', dropped: { at: noon, lostConnection: false } },
    { title: 'Call failed', callBack: false },
  ],
  [
    { direction: 'outgoing', status: 'uncertain' },
    { title: 'Call status needs checking', attention: true, callBack: false },
  ],
  [
    { direction: 'outgoing', error: 'No.' },
    { title: 'Call failed', note: 'No.', summary: undefined },
  ],
  [handled, { title: 'Assistant took a message', note: undefined, tone: 'assistant' }],
  [{ ...handled, messageOutcome: 'none' }, nothingLeft],
  [
    { ...handled, summary: 'No request was captured.' },
    { ...nothingLeft, summary: undefined },
  ],
  [
    { ...handled, endReason: 'owner-ended' },
    { title: 'Assistant call', note: 'You ended the call.' },
  ],
  [
    { ...handled, endReason: 'owner-ended', messageOutcome: 'left' },
    { title: 'Assistant took a message' },
  ],
  [
    { ...handled, ...assistantOn, status: 'in-progress', objective: ' Ask ' },
    { live: true, note: 'Last saved call update', asked: 'Ask' },
  ],
  [
    { ...handled, error: 'No.', ownerTransferFailure: 'owner-not-reachable' },
    { attention: false, note: expect.stringMatching(/^The transfer/) },
  ],
  [
    { ...handled, devicesUnreachable: true },
    { why: "Your phone didn't ring, so your assistant answered." },
  ],
  [
    { ...handled, devicesUnreachable: true, ownerAnswerAttempt: { at: 1, connectedAt: 2 } },
    { why: undefined },
  ],
  [
    { status: 'ringing', dropped: { at: noon, lostConnection: false } },
    { title: 'Call failed', live: false, callBack: true, ended: undefined },
  ],
  [
    { endReason: 'media-lost', ownerDroppedAt: noon + 300_000 },
    {
      spoken: 'Lost connection, 5 minutes',
      glyph: 'wifi_off',
      ended: expect.stringMatching(/^The call ended at 12:05\sPM\.$/),
    },
  ],
  [
    { meeting: { botId: 'b', url: '', status: 'cancelled' }, transcriptionStatus: 'complete' },
    { title: 'Meeting notes', note: 'No speech captured' },
  ],
])('offline, the card of %j', (fields, card) => {
  // The `false` means offline, which is why the assistant's live call shows 'Last saved call
  // update'.
  expect(callCardModel(call(fields), false)).toMatchObject(card);
});

test('a card is spoken with its line and time', () => {
  expect(callCardLabel(callCardModel(call(), true), 'Work', '12:00')).toBe(
    'Incoming call, 1 minute, Work line, 12:00',
  );
});

const saved = [{ id: 'post-call:1', speaker: 'remote' as const, text: 'Hi' }];
// The same 'Hi' counts as a transcript or merely as live captions, depending on how the work after
// the call went: failed or still processing leaves captions. Saved segments count as a transcript
// even after a failure, and a blank transcript as nothing.
test.each<[CallFields, string]>([
  [{ recording: playable, transcript: 'Hi' }, 'Recording · Transcript · View details'],
  [{ transcript: 'Hi', transcriptionStatus: 'failed' }, 'Live captions · View details'],
  [{ transcript: 'Hi', postCallStatus: 'processing' }, 'Live captions · View details'],
  [{ transcriptSegments: saved, postCallStatus: 'failed' }, 'Transcript · View details'],
  [{ transcript: ' ', summary: 'A leak.' }, 'View details'],
])('%j holds %s', (fields, label) => expect(callDetailsLabel(call(fields))).toBe(label));

// A busy call is brief until it has a summary. A completed or a ringing one isn't, even at zero
// seconds.
test.each<[CallFields, boolean]>([
  [{ status: 'busy' }, true],
  [{ status: 'completed' }, false],
  [{ status: 'ringing' }, false],
  [{ status: 'busy', summary: 'A leak.' }, false],
])('%j left nothing to review: %s', (fields, brief) => {
  // The row's fields are spread last, so a row could set a duration of its own.
  expect(briefCallRecord(call({ durationSeconds: 0, ...fields }))).toBe(brief);
});
