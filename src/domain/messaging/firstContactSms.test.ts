/*
 * Checks when `firstContactSmsText` adds the opt-out footer to a text, when it leaves the text
 * alone and when it refuses it for length.
 */
import { firstContactSmsText } from './firstContactSms';
import { incoming, outgoing, peer } from './messageRecord.fixture';

/**
 * Spelled out here instead of imported, so a change to the exported wording or to the blank line
 * before it fails these tests.
 */
const footer = '\n\nReply STOP to opt out';

// Each row changes one condition of an earlier text. A single message that meets them all is
// enough to drop the footer.
test.each([
  ['nothing sent yet', [], true],
  ['a text went through', [outgoing()], false],
  ['a text failed', [outgoing({ status: 'sending_failed' })], true],
  ['a text is uncertain', [outgoing({ status: 'uncertain' })], true],
  ['a text the provider never took', [outgoing({ providerSid: undefined })], true],
  ['a text from another line', [outgoing({ lineId: 'line-2' })], true],
  ['a text to another number', [outgoing({ to: '+14155550188' })], true],
  ['only an incoming text', [incoming({ to: peer })], true],
])('with %s', (_name, messages, added) => {
  expect(firstContactSmsText('Hello', 'line-1', peer, messages)).toBe(
    added ? `Hello${footer}` : 'Hello',
  );
});

test('a text that ends with the footer gets no second one', () => {
  expect(firstContactSmsText(`Hi. ${footer.trim()}`, 'line-1', peer, [])).toBe(
    'Hi. Reply STOP to opt out',
  );
});

// The added part is 23 characters, two line breaks and 21 of wording, so 1577 + 23 = 1600 just
// fits and 1578 gives 1601.
test('the footer must fit', () => {
  expect(firstContactSmsText('x'.repeat(1577), 'line-1', peer, [])).toHaveLength(1600);
  expect(() => firstContactSmsText('x'.repeat(1578), 'line-1', peer, [])).toThrow(
    expect.objectContaining({
      status: 400,
      code: 'SMS_TOO_LONG',
      unsent: true,
      message: 'Shorten this first message to make room for the opt-out footer.',
    }),
  );
});
