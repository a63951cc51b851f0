/*
 * Feeds one text to the parser in pieces of every size, down to single characters, which also
 * parts `\r` from `\n`.
 */
import { ServerEventParser } from './serverEvents';

/**
 * Covers a comment, a name with a trailing space, data over two lines, an event without a name and
 * one without data.
 */
const stream =
  ': hello\n\nevent: sync \nid: 4\ndata: {"a":\ndata:  1}\n\ndata: 2\n\nevent: ping\n\n';
const events = [
  { name: 'sync', data: { a: 1 } },
  { name: 'message', data: 2 },
];

test.each(['\n', '\r\n'])('with %j, events are the same wherever the text is cut', (lineEnd) => {
  const text = stream.replaceAll('\n', lineEnd);
  for (let size = 1; size <= text.length; size += 1) {
    const parser = new ServerEventParser();
    const chunks = text.match(new RegExp(`[^]{1,${size}}`, 'g')) ?? [];
    expect(chunks.flatMap((chunk) => parser.push(chunk))).toEqual(events);
  }
});

test('a failure can be kept from quoting the text', () => {
  expect(() => new ServerEventParser(true).push('data: secret\n\n')).toThrow(
    /^Vuvov updates contained invalid JSON\.$/,
  );
});
