/*
 * Checks how an incoming text becomes an opt-out or opt-in, which of two preferences wins, and
 * what a lookup answers. The first two tables spread small changes over one base event or
 * preference, so a row shows only what differs. The last group puts fake stores behind both
 * lookups; when the store fails, sending is refused while showing answers no.
 */
import { line, peer } from './messageRecord.fixture';
import { smsOptedOutGuidance } from './smsPolicyError';
import {
  authorizeSmsRecipient,
  inboundSmsPreference,
  newerSmsPreference,
  type SmsPreferenceStore,
  smsSenderOptedOut,
} from './smsPreference';

/**
 * The profile has spaces around it and differs from the configured one, so a result tells which of
 * the two was used and that it was trimmed.
 */
const event = {
  text: 'STOP',
  profileId: ' profile ',
  configuredProfileId: 'configured',
  occurredAt: 100,
  receivedAt: 200,
  recipient: peer,
  receivingNumber: line,
  eventId: 'event-1',
};
const optOut = {
  profileId: 'profile',
  recipient: peer,
  receivingNumber: line,
  eventId: 'event-1',
  occurredAt: 100,
  blocked: true,
};
/**
 * The text stays STOP in these rows; the provider type alone turns it into an opt-in.
 */
const start = { autoresponseType: 'START' };

describe('the preference in an incoming text', () => {
  test.each([
    ['an opt-out', {}, optOut],
    ['an opt-in', start, { ...optOut, blocked: false }],
    [
      'an opt-out without time or profile',
      { occurredAt: undefined, profileId: ' ' },
      { ...optOut, profileId: 'configured', occurredAt: 200 },
    ],
    ['an opt-out with a senseless time', { occurredAt: -1 }, { ...optOut, occurredAt: 200 }],
    ['a short number', { recipient: '+12' }, { ...optOut, recipient: '+12' }],
    ['an opt-in without a profile', { ...start, profileId: ' ' }, undefined],
    ['an opt-in without a time', { ...start, occurredAt: undefined }, undefined],
    ['no profile at all', { profileId: '', configuredProfileId: ' ' }, undefined],
    ['no time at all', { occurredAt: 0.5, receivedAt: NaN }, undefined],
    ['a national number', { recipient: '4155550199' }, undefined],
    ['a call for help', { text: 'HELP' }, undefined],
    ['an ordinary text', { text: 'Hello' }, undefined],
  ])('%s', (_name, fields, preference) => {
    // Time -1 is out of range, so the opt-out takes receivedAt, 200. With 0.5 and NaN both times
    // fail, and without a time there is no preference.
    expect(inboundSmsPreference({ ...event, ...fields })).toEqual(preference);
  });

  test.each([
    ['the first one', undefined, {}, true],
    ['the same event again', optOut, { occurredAt: 300 }, false],
    ['a later one', optOut, { eventId: 'event-2', occurredAt: 101, blocked: false }, true],
    ['an earlier one', optOut, { eventId: 'event-2', occurredAt: 99 }, false],
    ['an opt-in at the same time', optOut, { eventId: 'event-2', blocked: false }, false],
    ['an opt-out at the same time', { ...optOut, blocked: false }, { eventId: 'event-2' }, true],
  ])('the stored one meets %s', (_name, current, candidate, newer) => {
    // The candidate starts as event-1 at 100, so a row without an eventId repeats the stored event
    // and loses even at 300.
    expect(newerSmsPreference(current, { ...optOut, ...candidate })).toBe(newer);
  });
});

describe('asking whether a recipient opted out', () => {
  const store = (answer: () => Promise<{ blocked: boolean } | undefined>): SmsPreferenceStore => ({
    // Another pair of numbers gets undefined, the answer for someone with no stored preference,
    // which allows the text.
    smsPreference: async (lineNumber, recipient) =>
      lineNumber === line && recipient === peer ? answer() : undefined,
  });
  const optedOut = store(async () => ({ blocked: true }));
  const optedIn = store(async () => ({ blocked: false }));
  // The promise is rejected only when the store is asked, so no rejection is left unhandled before
  // a test awaits it.
  const broken = store(() => Promise.reject(new Error('no store')));

  test('a text to them is refused, and so is every text while it is unknown', async () => {
    await expect(authorizeSmsRecipient(optedIn, line, peer)).resolves.toBeUndefined();
    await expect(authorizeSmsRecipient(optedOut, line, '+14155550188')).resolves.toBeUndefined();
    await expect(authorizeSmsRecipient(optedOut, line, peer)).rejects.toMatchObject({
      status: 403,
      code: 'SMS_OPTED_OUT',
      unsent: true,
      message: smsOptedOutGuidance,
    });
    await expect(authorizeSmsRecipient(broken, line, peer)).rejects.toMatchObject({
      status: 503,
      code: 'SMS_POLICY_UNAVAILABLE',
      unsent: true,
      message: 'Texting safety checks are unavailable. No message was sent; try again later.',
    });
  });

  test('for showing, an unknown answer is a no', async () => {
    expect(await smsSenderOptedOut(optedOut, line, peer)).toBe(true);
    expect(await smsSenderOptedOut(optedOut, undefined, peer)).toBe(false);
    expect(await smsSenderOptedOut(broken, line, peer)).toBe(false);
  });
});
