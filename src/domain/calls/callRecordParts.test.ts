/*
 * Runs the small call record schemas on values at the edge of what they accept. Each row gives a
 * schema, a value and whether it must pass, and one shared body decodes them all.
 */
import type { z } from 'zod';

import { decode } from '../base/record';
import {
  AssistantZandleOutcome,
  TranscriptSegmentSchema,
  TranscriptSpeakerLabels,
} from './callRecordParts';

/**
 * A single blank is enough text, since the schema asks for one character and does not trim.
 */
const segment = { id: 's', speaker: 'owner', text: ' ' };
const names = (...given: string[]) => [{ speakerId: 'v', names: given }];

// Left and right are attribution keys but not channels, which are inbound or outbound. An end
// without a start passes because both times are optional and never compared.
test.each<[string, z.ZodType, unknown, boolean]>([
  ['a segment of one blank', TranscriptSegmentSchema, segment, true],
  ['an empty segment', TranscriptSegmentSchema, { ...segment, text: '' }, false],
  ['a segment before the call', TranscriptSegmentSchema, { ...segment, startedAtMs: -1 }, false],
  ['a segment with only an end', TranscriptSegmentSchema, { ...segment, endedAtMs: 0 }, true],
  [
    'a segment of the left side',
    TranscriptSegmentSchema,
    { ...segment, attributionKey: 'left' },
    true,
  ],
  ['a segment on a left channel', TranscriptSegmentSchema, { ...segment, channel: 'left' }, false],
  ['no corrections', TranscriptSpeakerLabels, [], true],
  ['four names for a voice', TranscriptSpeakerLabels, names('a', 'b', 'c', 'd'), true],
  ['five names for a voice', TranscriptSpeakerLabels, names('a', 'b', 'c', 'd', 'e'), false],
  ['no name for a voice', TranscriptSpeakerLabels, names(), false],
  ['a name of 81 characters', TranscriptSpeakerLabels, names('x'.repeat(81)), false],
  [
    'another outcome',
    AssistantZandleOutcome,
    { zandleId: 'm', revision: 1, outcome: 'interrupted' },
    false,
  ],
])('%s', (_what, record, value, accepted) => {
  expect(decode(record, value) !== undefined).toBe(accepted);
});
