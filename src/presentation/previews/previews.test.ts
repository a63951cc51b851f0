/*
 * Pins the exact words, glyphs and tones of the preview lines for calls, texts and whole rows.
 * Most cases are table rows that override a few fields of a fixture record and state the expected
 * line. Time is passed in as the fixed moment noon, so expiry and call limits come out the same on
 * each run. The last test differs: it shifts the phone's clock through the fixture and reads the
 * real time.
 */
import {
  firstResponseDisclosure,
  smsDisclosureVersion,
  smsOptOutFooter,
  type MessageRecord,
} from '@/domain';
import { setPhoneAhead } from '@/platform/serviceClock.fixture';
import {
  assistantOn,
  call,
  type CallFields,
  conversation,
  intake,
  noon,
  playable,
  text,
} from '../records.fixture';
import { callPreviewLine } from './callPreviewLine';
import { conversationRow } from './conversationRow';
import { messagePreviewLine } from './messagePreviewLine';
import { type PreviewLine, spokenPreview } from './previewLine';

const out = { direction: 'outgoing' } as const;
const took = { mode: 'delegate', messageOutcome: 'left' } as const;
const attention = { tone: 'attention' } as const;

// Fields not given come from the fixture, which by these rows is an incoming, completed call
// worded as '1 min'. The fourth entry lists just what departs from a plain line.
test.each<[CallFields, PreviewLine['glyph'], string, Partial<PreviewLine>?]>([
  [{ status: 'ringing' }, 'incoming', 'Ringing', { live: true }],
  [
    { status: 'in-progress', answeredAt: 7 },
    'incoming',
    'Call in progress',
    { live: true, liveStartedAt: 7 },
  ],
  [
    { status: 'connecting', createdAt: noon - 3_600_000 },
    'incoming',
    'Call status needs checking',
    {},
  ],
  [{ status: 'canceled' }, 'missed', 'Missed call', {}],
  [{ ...out, status: 'busy' }, 'outgoing', 'Line busy', {}],
  [{ durationSeconds: 125, recording: playable }, 'incoming', '2 min · Recorded', {}],
  [{ recording: { ...playable, expiresAt: noon } }, 'incoming', '1 min', {}],
  [{ durationSeconds: 0 }, 'incoming', 'Call ended', {}],
  [{ ...out, status: 'failed' }, 'outgoing', 'Call failed', attention],
  [
    { endReason: 'media-lost', ownerDroppedAt: noon + 90_500 },
    'lostConnection',
    'Lost connection · 1 min',
    { lostDurationSeconds: 90.5 },
  ],
  [{ ...took, summary: 'A leak.' }, 'assistant', 'A leak.', { tone: 'assistant', italic: true }],
  [{ ...took, summary: 'Caller message: Call me' }, 'assistant', 'Call me', {}],
  [{ ...took, intake: intake({ reason: 'A leak', details: null }) }, 'assistant', 'A leak', {}],
  [{ ...took, error: 'No.' }, 'assistant', 'Assistant took a message', {}],
  [{ ...took, participation: 'owner_active' }, 'incoming', '1 min', {}],
  [
    { mode: 'delegate', devicesUnreachable: true },
    'assistant',
    'Assistant call · 1 min',
    { note: { glyph: 'notRung', text: "Your phone didn't ring" } },
  ],
  [
    { ...out, mode: 'delegate', status: 'no-answer' },
    'assistant',
    'Assistant call · No answer',
    attention,
  ],
  [
    { ...out, mode: 'delegate', status: 'ringing' },
    'assistant',
    'Assistant call · Ringing',
    { live: true },
  ],
  [
    { ...out, mode: 'delegate', status: 'ringing', ...assistantOn },
    'assistant',
    'Assistant on the call now',
    { live: true, tone: 'assistant' },
  ],
  [
    { ...out, mode: 'delegate', status: 'in-progress', ...assistantOn, unverified: true },
    'assistant',
    'Call status needs checking',
    {},
  ],
])('the call %j shows %s "%s"', (fields, glyph, words, rest) => {
  // These are the defaults that previewLine fills in. Because toEqual compares the whole object,
  // an unexpected note, start time or live mark fails the case as well as wrong words would.
  const plain = { tone: 'secondary', italic: false, live: false };
  expect(callPreviewLine(call(fields), noon)).toEqual({ glyph, text: words, ...plain, ...rest });
});

// The rows pair each outcome with its tone. The incoming 'uncertain' row shows that the outgoing
// table isn't applied, and the last row shows that an opt-out footer is removed from the owner's
// texts but left in an incoming one.
test.each<[Partial<MessageRecord>, string, string]>([
  [{ status: 'queued' }, 'Sending message · Hello', 'secondary'],
  [{ text: '', media: [{ url: '/a', contentType: 'image/png' }] }, 'Photo', 'secondary'],
  [{ status: 'failed' }, 'Message not sent · Hello', 'attention'],
  [{ status: 'failed', text: '' }, 'Message not sent', 'attention'],
  [
    { status: 'delivery_failed', errorCode: '1', error: 'No.' },
    'Not delivered (carrier code 1)',
    'attention',
  ],
  [{ status: 'uncertain', error: 'No.' }, 'Delivery not confirmed · Hello', 'attention'],
  [{ status: 'uncertain', incoming: true }, 'Hello', 'secondary'],
  [{ text: `${firstResponseDisclosure}\n\nHello`, smsDisclosureVersion }, 'Hello', 'secondary'],
  [{ text: `Hello\n\n${smsOptOutFooter}` }, 'Hello', 'secondary'],
  [
    { text: `Hello\n\n${smsOptOutFooter}`, incoming: true },
    `Hello\n\n${smsOptOutFooter}`,
    'secondary',
  ],
])('the text %j shows "%s"', (fields, words, tone) => {
  // Texts are outgoing unless a row says otherwise, since the spread comes last and can turn
  // incoming back on. They pass through conversation first because the preview takes a projected
  // event, not a stored message.
  const [event] = conversation([text({ incoming: false, ...fields })]).messages;
  expect(messagePreviewLine(event)).toMatchObject({ text: words, tone });
});

// '1 min' doesn't say what kind of call it was, so the kind is spoken first. 'Assistant call · 1
// min' already begins with the word 'Assistant', so the kind is left out and the note follows.
test.each<[CallFields, string]>([
  [out, 'Outgoing call. 1 min'],
  [
    { mode: 'delegate', ownerAnswerAttempt: { at: 1 } },
    'Assistant call · 1 min. You tried to answer; the assistant took the call',
  ],
])('the call %j is spoken "%s"', (fields, spoken) => {
  expect(spokenPreview(callPreviewLine(call(fields), noon))).toBe(spoken);
});

describe('a row', () => {
  const setting = { line: '', lineFull: '', active: true, voiceAvailable: true, unread: false };
  // Three incoming busy calls, at 10, 20 and 30 milliseconds after noon. Incoming busy calls count
  // as missed.
  const missed = [1, 2, 3].map((n) =>
    call({ id: `${n}`, status: 'busy', createdAt: noon + n * 10 }),
  );
  // The text's time is an offset from noon, which decides how many of the missed calls come after
  // it.
  const row = (textAt: number, query = '') =>
    conversationRow(conversation([text({ createdAt: noon + textAt })], missed), {
      ...setting,
      query,
      now: noon,
    });

  // A text at 0 precedes the three calls, so the run is 3. At 15 it cuts off the call at 10 and
  // leaves two, and at 25 it leaves one, which gets no count. At 35 the text itself is newest and
  // shows its words.
  test.each([
    [0, 'Missed 3 times'],
    [15, 'Missed twice'],
    [25, 'Missed call'],
    [35, 'Hello'],
  ])('counts the missed calls since a text at %d: %s', (textAt, preview) => {
    expect(row(textAt).preview).toBe(preview);
  });

  test('shows what was found, but goes on telling of the newest event', () => {
    // The query 'hell' finds the oldest event, the text, so the preview changes. The missed flag,
    // date and activity still describe the newest call.
    expect(row(0, 'hell')).toMatchObject({
      previewLine: { glyph: 'message', text: 'Hello' },
      missed: true,
      date: 'Mar 4',
      activity: { kind: 'call', label: 'Line busy', attention: true },
    });
    // A query that finds nothing falls back to the newest event rather than leaving the preview
    // empty.
    expect(row(0, 'nothing').preview).toBe('Missed 3 times');
  });
});

test('a live call needs no checking because the phone’s clock is two hours ahead', () => {
  // 7,200,000 milliseconds is two hours. The start is stamped by the service's clock while
  // Date.now reads the phone's, so comparing them without conversion would make a new call seem
  // two hours old and past its limit.
  const live = call({ status: 'in-progress', createdAt: setPhoneAhead(7_200_000) });
  expect(callPreviewLine(live, Date.now()).text).toBe('Call in progress');
});
