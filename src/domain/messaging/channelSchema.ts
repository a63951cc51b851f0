import { z } from 'zod';

import { taggedError } from '../base/taggedError';

/**
 * Channel records change form over time. The app says with every request which versions it reads,
 * and the service asks for an update rather than send records that the app would misread.
 */

export const CHANNEL_SCHEMA_VERSION = 2;
/** 1 is upgraded on reading; 3 has the channels of meetings. */
export const CHANNEL_SCHEMA_VERSIONS: readonly number[] = [1, 2, 3, 4];
export const CHANNEL_SCHEMA_CAPABILITY = CHANNEL_SCHEMA_VERSIONS.join(',');
export const ChannelSchemaVersion = z.literal(CHANNEL_SCHEMA_VERSION);

export const CHANNEL_SCHEMA_HEADER = 'X-Vuvov-Channel-Schema';
export const channelSchemaHeaders = { [CHANNEL_SCHEMA_HEADER]: CHANNEL_SCHEMA_CAPABILITY };

/** The reads whose answers carry channel records. */
export const channelReadPaths: readonly string[] = [
  '/v1/workspace',
  '/v1/workspace/events',
  '/v1/sync',
  '/v1/sync/events',
  '/v1/meetings',
];

/** The answer, with status 426, to an app that must be updated first. */
export const ChannelUpdateResponse = z.object({
  code: z.literal('channel_schema_required'),
  error: z.string(),
  requiredChannelSchemaVersion: z.int().positive(),
  updateRequired: z.literal(true),
});
export type ChannelUpdateResponse = z.infer<typeof ChannelUpdateResponse>;

export const channelUpdateResponse: ChannelUpdateResponse = {
  code: 'channel_schema_required',
  error: 'Update Zandle to read channel records.',
  requiredChannelSchemaVersion: CHANNEL_SCHEMA_VERSION,
  updateRequired: true,
};

export class ChannelCapabilityError extends taggedError('ChannelCapabilityError')<{
  reason: 'update-required';
}> {}

const longestHeader = 256;

/** The highest version that both sides know. The header lists versions and ranges, like "1,3-4". */
export function negotiateChannelSchema(
  header: unknown,
  supported: readonly number[] = [CHANNEL_SCHEMA_VERSION],
): number | undefined {
  if (typeof header !== 'string' || header.length > longestHeader) return undefined;
  const ranges: { low: number; high: number }[] = [];
  for (const item of header.split(',')) {
    const bounds = /^(\d+)(?:\s*-\s*(\d+))?$/.exec(item.trim());
    if (!bounds) return undefined;
    const [, first, last = first] = bounds;
    const [low, high] = [Number(first), Number(last)];
    if (low > 0 && Number.isSafeInteger(high)) ranges.push({ low, high });
  }
  const shared = supported.filter((version) =>
    ranges.some(({ low, high }) => low <= version && version <= high),
  );
  return shared.length > 0 ? Math.max(...shared) : undefined;
}

/** Refuses an answer with WhatsApp records to an app that can't read them. */
export function requireChannelSchema(
  header: unknown,
  answer: { containsWhatsAppRecords: boolean },
  supported?: readonly number[],
): number | undefined {
  const agreed = negotiateChannelSchema(header, supported);
  if (answer.containsWhatsAppRecords && (agreed ?? 0) < CHANNEL_SCHEMA_VERSION) {
    throw new ChannelCapabilityError({ reason: 'update-required' });
  }
  return agreed;
}
