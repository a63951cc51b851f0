/*
 * Times number formatting and call decoding, each against a plainer way through the same input.
 * The numbers and calls are made once at load, so neither side of a ratio pays for making them.
 */
import { parsePhoneNumberFromString } from 'libphonenumber-js/max';
import { decode } from '@/domain/base/record';
import { LiveCallRecord } from '@/domain/calls/callRecord';
import { exampleCall } from '@/domain/calls/callRecord.fixture';
import { formatVizezNumber } from '@/domain/calls/numberFormatting';
import { clearContactNumberCache } from '@/domain/contacts/numberResolution';
import type { Measure } from './measure';

/** As lists show them: every number comes a second time, in another row or on the next render. */
const numbers = Array.from({ length: 10_000 }, (_, index) => {
  // 5,000 is even, so an index and its repeat have the same parity and thus the same country: 3
  // and 5,003 both give +442079460003.
  const subscriber = String(index % 5_000).padStart(4, '0');
  return index % 2 === 0 ? `+1213555${subscriber}` : `+44207946${subscriber}`;
});

const calls = Array.from({ length: 5_000 }, (_, index) =>
  exampleCall({
    id: `call-${index}`,
    provider: 'telnyx',
    answeredAt: 1_005_000,
    transcript: 'owner: Hello\nremote: Hi there',
    transcriptSegments: [
      { id: 'a', speaker: 'owner', text: 'Hello', startedAtMs: 0, endedAtMs: 900 },
      { id: 'b', speaker: 'remote', text: 'Hi there', startedAtMs: 1_000, endedAtMs: 1_900 },
    ],
    recording: {
      status: 'ready',
      channels: [{ speaker: 'remote', url: '/remote', mimeType: 'audio/ogg' }],
    },
  }),
);
const sent = JSON.stringify(calls);

export const measures: Measure[] = [
  {
    name: 'format 10,000 numbers, half of them seen before',
    run: () => {
      // Numbers remembered from the round before would otherwise make the first 5,000 count as
      // seen too.
      clearContactNumberCache();
      return numbers.map((number) => formatVizezNumber(number));
    },
    baseline: () =>
      numbers.map((number) =>
        parsePhoneNumberFromString(number, { extract: false })?.formatInternational(),
      ),
    atMost: 1,
  },
  {
    name: 'decode 5,000 calls',
    // Both sides parse the same text, so a limit of 20 leaves the decoding about 19 times what the
    // parsing takes.
    run: () => (JSON.parse(sent) as unknown[]).map((call) => decode(LiveCallRecord, call)),
    baseline: () => JSON.parse(sent),
    atMost: 20,
  },
];
