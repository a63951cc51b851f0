/*
 * Checks how a message's text is split into plain stretches, web addresses and phone numbers, and
 * which actions come of them. Two tables run textSegments: the first reads each text for the US
 * alone and compares the finished addresses and numbers, the second names a country for each row
 * and compares the exact stretch of text. The later tests pass such segments on to
 * messageCopyActions and linkAction, so a change in the splitting can fail those too.
 */
import { simulatedPhone } from '@/platform/simulated/phone';
import { linkAction, messageCopyActions } from './messageActions';
import { textSegments } from './textSegments';

// Some rows hold digits that must stay plain: 123456 is too short to be a candidate, and
// 1234567890123456 has 16 digits where at most 15 are allowed. In "555-0143 10:30" the candidate
// has to stop before the hour.
test.each([
  ['Ring +1 (202) 555-0143.', ['+12025550143']],
  ['On 2026-03-04, code 123456 or 1234567890123456', []],
  ['2026-03-04 10:30, 04-03-2026 9:00, 4.3.2026 10.30 or 04.03.26 10:30', []],
  ['Ring 06.12.34.56.78 or 555-0143 10:30', ['0612345678', '5550143']],
  // As an address book copies a number, with blanks and dashes at which no line breaks.
  [
    'Ring +49\u00a0171\u00a01234567 or 06\u202f12\u202f34\u201156\u201178',
    ['+491711234567', '0612345678'],
  ],
  ['On 2026\u201103\u201104\u00a010:30 or 4.3.2026\u202f10.30', []],
  [
    '(see www.example.com/a?b=1), or HTTP://Example.com.',
    ['https://www.example.com/a?b=1', 'HTTP://Example.com'],
  ],
  ['https://example.com/2025550143 and 555-0143', ['https://example.com/2025550143', '5550143']],
  [
    '“https://example.com/a”, „www.example.com“',
    ['https://example.com/a', 'https://www.example.com'],
  ],
  [
    '见https://example.com/a。谢谢，「www.example.com/佐々木」、https://example.com/b？好！',
    ['https://example.com/a', 'https://www.example.com/佐々木', 'https://example.com/b'],
  ],
  [
    'انظر www.example.com، www.example.com/a؟',
    ['https://www.example.com', 'https://www.example.com/a'],
  ],
  [
    'دیکھیں www.example.com۔ देखें www.example.com/a।',
    ['https://www.example.com', 'https://www.example.com/a'],
  ],
  ['www. and awww.nice', []],
])('links in %j', (text, expected) => {
  const segments = textSegments(text, ['US']);
  // A character lost or doubled between two segments fails here, even when the links themselves
  // are right.
  expect(segments.map((segment) => segment.text).join('')).toBe(text);
  // Plain segments give an empty array, which flatMap drops, so the links are left in the order of
  // the text.
  expect(
    segments.flatMap((one) =>
      one.kind === 'text' ? [] : one.kind === 'url' ? one.url : one.number,
    ),
  ).toEqual(expected);
});

// These rows test where a number begins and ends among postcodes, dates and opening hours. In
// "800-555-0199 24/7" the slash ends the run, so "800-555-0199 24" is searched and the 24 must be
// left out. The lottery row is a run of more than 60 characters, which is not searched at all.
test.each([
  [
    'DC 20005. 202-555-0127. Questions? Call 800-555-0199 24/7',
    'US',
    ['202-555-0127', '800-555-0199'],
  ],
  ['(202) 555-0167 9am-5pm', 'US', ['202) 555-0167']],
  ['800 555 0199 24/7 or 1 800 555 0198 9-5', 'US', ['800 555 0199', '1 800 555 0198']],
  ['202-555-0127 202-555-0128', 'US', ['202-555-0127', '202-555-0128']],
  ['Appt 03-04-2026 202-555-0127', 'US', ['202-555-0127']],
  ['202-555-0127 03-04-2026 10:30', 'US', ['202-555-0127']],
  ['+1 202 555 0127 24/7', 'GB', ['+1 202 555 0127']],
  ['020 7946 0958 24/7', 'GB', ['020 7946 0958']],
  ['SW1A 1AA 020 7946 0958 9-5', 'GB', ['020 7946 0958']],
  ['75001. 01 42 68 53 00 9h', 'FR', ['01 42 68 53 00']],
  ['75001 01 42 68 53 00 9h', 'FR', ['01 42 68 53 00']],
  ['0412 345 678 24/7', 'AU', ['0412 345 678']],
  ['0207 946 0958 8-6', 'GB', ['0207 946 0958']],
  ['Haus 4. 030 901820', 'DE', ['030 901820']],
  ['91 555 01 27 9-14', 'ES', ['91 555 01 27']],
  ['+44 (0)20 7946 0958 9-5', 'US', ['+44 (0)20 7946 0958']],
  // No part of these is a number by itself, though its digits may pass for one.
  ['0044 20 7946 0958', 'US', ['0044 20 7946 0958']],
  [`202 555${' '.repeat(20)}01279`, 'US', [`202 555${' '.repeat(20)}01279`]],
  ['2026-03-04 10', 'US', []],
  ['4111 9123 4567 1111', 'SG', []],
  ['DE89 3704 0044 0532 0130 00', 'DE', []],
  ['9400 1118 9922 3333 4444 55', 'US', []],
  ['Order 701-2345678-7654321', 'CA', []],
  ['6 12 19 24 33 41 (7)  03 08 22 29 36 44 (5)  11 17 23 30 38 40 (2)', 'FR', []],
])('the numbers in %j for %s', (text, country, expected) => {
  const segments = textSegments(text, [country]);
  expect(segments.map((segment) => segment.text).join('')).toBe(text);
  // The text is compared and not the digits, as it shows the bounds: "(202) 555-0167" gives "202)
  // 555-0167", because a candidate begins at a digit or a plus.
  expect(segments.flatMap((one) => (one.kind === 'vizez' ? one.text : []))).toEqual(expected);
});

test('the first number of a text can be copied', () => {
  const copies = (text: string) => messageCopyActions(text, textSegments(text, ['US']));
  expect(copies('')).toEqual([]);
  // Index 1 follows "Copy text". The second number, 555-0199, gets no action of its own.
  expect(copies('+1 (202) 555-0143 or 555-0199')[1]).toEqual({
    label: 'Copy number',
    detail: '+1 (202) 555-0143',
    copy: '+12025550143',
  });
});

test.each([
  ['Www.example.com/A', 'Open Www.example.com', 'https://Www.example.com/A'],
  ['HTTP://example.com#top', 'Open example.com', 'http://example.com#top'],
])('%s opens with a scheme that the phone knows', (text, label, opened) => {
  const action = linkAction(textSegments(text, ['US'])[0]!);
  action?.run();
  expect([action?.label, simulatedPhone.opened.at(-1)]).toEqual([label, opened]);
});

test('a number is a link only on a line that can call', () => {
  const [number] = textSegments('555-0143', ['US']);
  // Without a dial function the same segment gives no action, though it was recognised as a
  // number.
  expect(linkAction(number!)).toBeUndefined();
  expect(linkAction(number!, () => {})?.label).toBe('Call 555-0143');
});
