/*
 * Pins how word times in seconds become spans in milliseconds, and which lists of spans a record
 * accepts. The last test feeds the function's own output to the schema, so both must agree on the
 * limit.
 */
import { decode } from '../../base/record';
import { RecordingSpeechActivity, recordingWordSpans } from './recordingSpeechActivity';

const words = (...times: [number, number][]) => times.map(([start, end]) => ({ start, end }));

// 0.0004 and 0.0006 seconds round to 0 and 1 ms and stay a span, while 2.0001 and 2.0004 both
// round to 2000 and vanish. A pause of 249 ms joins two words; one of 250 does not.
test.each<[string, [number, number][], [number, number][]]>([
  [
    'no usable word',
    [
      [-1, 1],
      [1, 1],
      [0, Infinity],
      [NaN, 1],
    ],
    [],
  ],
  [
    'rounded to whole milliseconds',
    [
      [0.0004, 0.0006],
      [2.0001, 2.0004],
    ],
    [[0, 1]],
  ],
  [
    'joined over a short pause',
    [
      [1, 1.5],
      [1.749, 2],
    ],
    [[1000, 2000]],
  ],
  [
    'apart from 250 ms on',
    [
      [1, 1.5],
      [1.75, 2],
    ],
    [
      [1000, 1500],
      [1750, 2000],
    ],
  ],
  [
    'a word within another, out of order',
    [
      [1.2, 1.3],
      [1, 2],
    ],
    [[1000, 2000]],
  ],
])('%s', (_what, given, expected) => {
  expect(recordingWordSpans(words(...given))).toEqual(
    expected.map(([startMs, endMs]) => ({ startMs, endMs })),
  );
});

test('at most 2000 spans, the earliest, which a record takes', () => {
  const many = Array.from({ length: 2_100 }, (_, second) => ({ start: second, end: second + 0.5 }));
  // The words come in reversed, so the earliest are kept only if sorting precedes the limit. Their
  // pauses of 500 ms keep them apart.
  const spans = recordingWordSpans(many.toReversed());
  expect(spans).toHaveLength(2_000);
  expect(spans.at(-1)).toEqual({ startMs: 1_999_000, endMs: 1_999_500 });

  const activity = (changed: object[], version = 1) =>
    decode(RecordingSpeechActivity, { version, channels: [{ speaker: 'owner', spans: changed }] });
  expect(activity(spans)).toBeDefined();
  expect(activity(spans, 2)).toBeUndefined();
  // This span follows the others properly, so only the count of 2001 refuses it.
  expect(activity([...spans, { startMs: 3_000_000, endMs: 3_000_001 }])).toBeUndefined();
  expect(
    activity([
      { startMs: 0, endMs: 5 },
      { startMs: 5, endMs: 6 },
    ]),
  ).toBeDefined();
  expect(
    activity([
      { startMs: 0, endMs: 5 },
      { startMs: 4, endMs: 6 },
    ]),
  ).toBeUndefined();
  expect(activity([{ startMs: 5, endMs: 5 }])).toBeUndefined();
  // A malformed span leads to a refusal, not to an exception from the check of the order.
  expect(activity([{ startMs: 5, endMs: 5 }, {}])).toBeUndefined();
});
