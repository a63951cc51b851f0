/*
 * Tests which links count as meeting links, when a second bot for a meeting is refused, and how
 * provider events move a bot on. One recording bot, made at 1000, is the base, and the cases
 * spread their changes over it. The functions are called directly with fixed times, so no clock or
 * provider takes part.
 */
import { ZodError } from 'zod';
import { decode } from '../base/record';
import { authorizeMeetingStart, type MeetingBot, meetingFingerprint } from './meetingBot';
import { advanceMeetingBot } from './meetingBotEvents';
import { canonicalMeetUrl, MeetUrl } from './meetUrl';

const link = 'https://meet.google.com/abc-defg-hij';

// One slash behind the meeting code is allowed, and a query or fragment doesn't matter. The link
// with the long query has a good path and fails on the text limit of 2048 alone.
test.each([
  [link, true],
  [`${link}/`, true],
  [`${link}?authuser=1#now`, true],
  [`${link}//`, false],
  ['https://meet.google.com/ABC-defg-hij', false],
  ['http://meet.google.com/abc-defg-hij', false],
  ['https://meet.google.com:8443/abc-defg-hij', false],
  ['https://maya@meet.google.com/abc-defg-hij', false],
  ['https://meet.google.com.zandle.example/abc-defg-hij', false],
  [`${link}?x=${'x'.repeat(2048)}`, false],
  ['abc-defg-hij', false],
])('%.60s is a meeting link: %s', (text, valid) => {
  expect(decode(MeetUrl, text) !== undefined).toBe(valid);
});

test('a link has one canonical form', () => {
  expect(canonicalMeetUrl(`${link}/?authuser=1#now`)).toBe(link);
  // The path "/" gives an empty code, so the rebuilt link fails the schema. A text that new URL
  // can't read would throw a TypeError instead.
  expect(() => canonicalMeetUrl('https://meet.google.com/')).toThrow(ZodError);
  const target = { lineId: 'home', peer: '+12025550101' };
  const request = {
    requestId: 'request-1',
    platform: 'google-meet',
    meetingUrl: `${link}/`,
  } as const;
  expect(meetingFingerprint({ ...request, target })).toBe(
    `["google-meet","${link}","home","+12025550101"]`,
  );
  // Without a target its two places are filled with null, so the list keeps its length and order.
  expect(meetingFingerprint(request)).toBe(`["google-meet","${link}",null,null]`);
});

const bot: MeetingBot = {
  id: 'request-1',
  callId: 'call-1',
  platform: 'google-meet',
  meetingUrl: link,
  status: 'recording',
  createdAt: 1000,
  updatedAt: 1000,
};

describe('a second bot for a meeting', () => {
  const request = {
    requestId: 'request-2',
    platform: 'google-meet',
    meetingUrl: `${link}/`,
  } as const;
  // A creating bot without reconcileUntil holds its meeting for 120,000 ms. At 125,000 one made at
  // 5001 therefore still blocks, until 125,001, and one made at 5000 no longer does.
  const startBeside = (change: Partial<MeetingBot>) => () =>
    authorizeMeetingStart(request, [{ ...bot, ...change }], 125_000);

  test.each<Partial<MeetingBot>>([
    {},
    { status: 'creating', createdAt: 5001 },
    { status: 'creating', reconcileUntil: 125_001 },
  ])('is refused beside %j', (change) => {
    expect(startBeside(change)).toThrow(
      'Meeting notes are already active for this meeting. Check their status before starting again.',
    );
  });

  // The first case is the same request sent again: its own bot doesn't stand in its way.
  test.each<Partial<MeetingBot>>([
    { id: request.requestId },
    { meetingUrl: 'https://meet.google.com/xyz-defg-hij' },
    { status: 'done' },
    { status: 'uncertain' },
    { status: 'creating', createdAt: 5000 },
  ])('may come beside %j', (change) => {
    expect(startBeside(change)).not.toThrow();
  });
});

describe('a provider event', () => {
  // An event can take a bot back, as from recording to joining, and "done" takes a fatal bot to
  // processing. In the last case the event is as old as the one before it and still applies, since
  // just older ones are dropped.
  test.each<[Partial<MeetingBot>, string, MeetingBot['status']]>([
    [{ status: 'scheduled' }, 'joining_call', 'joining'],
    [{ status: 'recording' }, 'joining_call', 'joining'],
    [{ status: 'recording' }, 'call_ended', 'processing'],
    [{ status: 'processing' }, 'fatal', 'fatal'],
    [{ status: 'fatal' }, 'done', 'processing'],
    [{ lastProviderAt: 2000 }, 'fatal', 'fatal'],
  ])('takes %j by %s to %s', (change, event, status) => {
    expect(advanceMeetingBot({ ...bot, ...change }, event, 2000)).toMatchObject({
      status,
      updatedAt: 2000,
      lastProviderAt: 2000,
    });
  });

  // "constructor" is a name that a plain object would inherit. The lookup must not find it.
  test.each<[Partial<MeetingBot>, string]>([
    [{ status: 'processing' }, 'call_ended'],
    [{ status: 'fatal' }, 'fatal'],
    [{ status: 'cancelled' }, 'done'],
    [{ lastProviderAt: 2001 }, 'fatal'],
    [{}, 'constructor'],
  ])('leaves %j as it is on %s', (change, event) => {
    const unchanged = { ...bot, ...change };
    // Compares identity, not content: an event that doesn't apply gives back the very same object.
    expect(advanceMeetingBot(unchanged, event, 2000)).toBe(unchanged);
  });

  test('sets the start once', () => {
    const started = advanceMeetingBot(bot, 'in_call_recording', 2000);
    expect(advanceMeetingBot(started, 'in_call_not_recording', 3000).startedAt).toBe(2000);
  });

  // An unknown sub code of a fatal event gets the general sentence. The sign-in code has a
  // sentence for a failed join but none for an ended call, so there the earlier one stays.
  test.each<[string, string | undefined, string | undefined]>([
    [
      'fatal',
      'bot_kicked_from_waiting_room',
      "The host didn't let Zandle in. Ask the host to admit it, then start notes again.",
    ],
    [
      'call_ended',
      'bot_kicked_from_call',
      'Zandle was removed from the meeting. Ask the host before starting notes again.',
    ],
    [
      'fatal',
      'toString',
      "Zandle notes could not join this meeting. Check the link and the host's admission settings.",
    ],
    ['call_ended', 'meeting_requires_sign_in', 'Earlier.'],
  ])('%s with %s leaves the sentence %j', (event, subCode, error) => {
    expect(advanceMeetingBot({ ...bot, error: 'Earlier.' }, event, 2000, subCode).error).toBe(
      error,
    );
  });

  // A bot in another status would keep its earlier sentence on this event.
  test('clears the doubt about a bot whose making was uncertain', () => {
    const uncertain = { ...bot, status: 'uncertain', error: 'Earlier.' } as const;
    expect(advanceMeetingBot(uncertain, 'joining_call', 2000)).not.toHaveProperty('error');
  });

  // NaN compares as false with each number, so the check for older events would let it through.
  test('without a time is refused', () => {
    expect(() => advanceMeetingBot(bot, 'done', NaN)).toThrow('Invalid event timestamp.');
  });
});
