/*
 * Checks three separate steps of texting consent: sorting an incoming text into an event, matching
 * a message's id to its provider id, and merging stop and start times for one conversation.
 */
import type { MessageRecord } from './messageRecord';
import { incoming, line, peer } from './messageRecord.fixture';
import { isVerifiedSmsInbound, mergeSmsReplyConsent, smsConsentEvent } from './smsConsent';

// Four digits alone don't make a one-time code: the flight text has no code word near its number.
// In the last row 60 dots and two spaces separate the word from the digits, more than the 40
// characters the patterns allow. The passcode row needs the gap to match across a line break.
test.each([
  ['Are you free on Friday?', undefined, 'initiation'],
  ['Flight 1234 lands at noon', undefined, 'initiation'],
  ['quit', undefined, 'stop'],
  ['unstop', undefined, 'start'],
  ['START', 'HELP', 'start'],
  ['Hello', 'START', 'start'],
  ['HELP', undefined, 'ignored'],
  ['Hello', 'AWAY', 'ignored'],
  [' ', undefined, 'ignored'],
  [' 123 456 ', undefined, 'ignored'],
  ['Your code is 482913', undefined, 'ignored'],
  ['482-913 is your\npasscode', undefined, 'ignored'],
  ['Use a1b2c3 as your PIN', undefined, 'ignored'],
  ['Sign in with this code', undefined, 'ignored'],
  ['Your one-time link', undefined, 'ignored'],
  [`code ${'.'.repeat(60)} 482913`, undefined, 'initiation'],
])('%j with the provider type %j is %s', (text, type, event) => {
  expect(smsConsentEvent(text, type)).toBe(event);
});

/**
 * `SM` and 32 hex digits, with capitals to show that case doesn't matter.
 */
const twilioSid = `SM${'0A'.repeat(16)}`;

// `incoming()` starts from id `telnyx_sid-1` and provider id `sid-1`. A bare provider id passes
// for Twilio but not for Telnyx, and the last row has the right prefix but an ill-formed Twilio
// id.
test.each<[Partial<MessageRecord>, boolean]>([
  [{}, true],
  [{ id: 'telnyx-sid-1' }, true],
  [{ id: 'sid-1' }, false],
  [{ providerSid: undefined }, false],
  [{ incoming: false }, false],
  [{ createdAt: -1 }, false],
  [{ provider: 'twilio', providerSid: twilioSid, id: twilioSid }, true],
  [{ provider: 'twilio', providerSid: twilioSid, id: `twilio-${twilioSid}` }, true],
  [{ provider: 'twilio', providerSid: twilioSid, id: `telnyx_${twilioSid}` }, false],
  [{ provider: 'twilio', id: 'twilio_sid-1' }, false],
])('an incoming text with %j is verified: %s', (fields, verified) => {
  expect(isVerifiedSmsInbound(incoming(fields))).toBe(verified);
});

test('a consent keeps its latest times, but only those of the same conversation', () => {
  const consent = { lineId: 'line-1', peer, receivingNumber: line };
  const current = { ...consent, stoppedAt: 9, startedAt: 5 };
  // The older stop time 7 loses to 9, and the missing start time leaves 5 in place.
  expect(mergeSmsReplyConsent(current, { ...consent, stoppedAt: 7 })).toEqual(current);
  expect(mergeSmsReplyConsent(current, { ...consent, startedAt: 12 })).toEqual({
    ...consent,
    stoppedAt: 9,
    startedAt: 12,
  });
  // Another peer means nothing is carried over from `current`. The start time 0 is a real time and
  // must survive the merge.
  const other = { ...consent, peer: '+14155550188', startedAt: 0 };
  expect(mergeSmsReplyConsent(current, other)).toEqual(other);
});
