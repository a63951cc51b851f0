import { simulatedPhone } from '@/platform/simulated/phone';
import { linkAction, messageCopyActions } from './messageActions';
import { textSegments } from './textSegments';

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
  ['www. and awww.nice', []],
])('links in %j', (text, expected) => {
  const segments = textSegments(text);
  expect(segments.map((segment) => segment.text).join('')).toBe(text);
  expect(
    segments.flatMap((one) =>
      one.kind === 'text' ? [] : one.kind === 'url' ? one.url : one.number,
    ),
  ).toEqual(expected);
});

test('the first number of a text can be copied', () => {
  expect(messageCopyActions('')).toEqual([]);
  expect(messageCopyActions('+1 (202) 555-0143 or 555-0199')[1]).toEqual({
    label: 'Copy number',
    detail: '+1 (202) 555-0143',
    copy: '+12025550143',
  });
});

test.each([
  ['Www.example.com/A', 'Open Www.example.com', 'https://Www.example.com/A'],
  ['HTTP://example.com#top', 'Open example.com', 'http://example.com#top'],
])('%s opens with a scheme that the phone knows', (text, label, opened) => {
  const action = linkAction(textSegments(text)[0]!);
  action?.run();
  expect([action?.label, simulatedPhone.opened.at(-1)]).toEqual([label, opened]);
});

test('a number is a link only on a line that can call', () => {
  const [number] = textSegments('555-0143');
  expect(linkAction(number!)).toBeUndefined();
  expect(linkAction(number!, () => {})?.label).toBe('Call 555-0143');
});
