import { z } from 'zod';
import { CountryCode } from '../../base/countryCode';
import { RequestId } from '../../base/requestId';
import { textLimit } from '../../base/textLimit';
import type { Channel } from '../../messaging/channelRecord';
import { objectiveLimit } from '../assistant/assistantCallModes';
import type { LiveCallRecord } from '../callRecord';
import { LiveError, refused } from '../liveError';

/** The request to start an outgoing call. */
export const CallInput = z.object({
  /** Becomes the call's id. */
  requestId: RequestId,
  lineId: z.string().min(1),
  /** A WhatsApp calling channel, to call through it instead of the carrier. */
  channelId: z.string().min(1).optional(),
  destination: z.string().min(1),
  /** The region of a destination written without "+". */
  destinationCountry: CountryCode.optional(),
  /** The brief for the assistant, which then places the call. */
  objective: z.string().min(1).check(textLimit(objectiveLimit)).optional(),
  /** The owner takes the call on their own cell. */
  ownerDelivery: z.literal('cellular').optional(),
  capture: z.boolean().optional(),
  recordAudio: z.boolean().optional(),
  maxDurationMinutes: z.int().min(1).max(240).optional(),
  /** Makes `recordAudio` a choice that overrides the owner's recording settings. */
  recordingPolicy: z.literal(1).optional(),
});
export type CallInput = z.infer<typeof CallInput>;

/** What a call goes through; spread into the new call record. */
export type CallingChannel = { provider: 'telnyx' } | { channel: Channel };

export type ChannelResolver<Line> = (channelId: string, line: Line) => Channel | Promise<Channel>;

/**
 * What a request asks for, as text, so that a repeated request is known as the same one. The
 * recording choice counts as it was sent, not as the owner's settings resolved it.
 */
export function callFingerprint(
  call: LiveCallRecord,
  input: CallInput,
  apiKey: { id: string } | undefined,
): string {
  return JSON.stringify([
    call.lineId,
    call.destination,
    call.mode,
    call.objective ?? null,
    call.capture,
    ...(input.recordAudio ? ['record-audio'] : []),
    ...(input.maxDurationMinutes === undefined ? [] : [`max-minutes:${input.maxDurationMinutes}`]),
    ...(input.ownerDelivery ? [`owner-delivery:${input.ownerDelivery}`] : []),
    ...(input.channelId === undefined ? [] : [`channel:${input.channelId}`]),
    ...(apiKey ? [`api-key:${apiKey.id}`] : []),
  ]);
}

export async function requestedCallChannel<Line>(
  resolveChannel: ChannelResolver<Line> | undefined,
  input: CallInput,
  line: Line,
  apiKey: { id: string } | undefined,
): Promise<CallingChannel> {
  if (input.channelId === undefined) return { provider: 'telnyx' };
  if (apiKey || input.objective !== undefined) {
    throw new LiveError({
      status: 403,
      unsent: true,
      message: 'WhatsApp calls require a signed-in person calling directly.',
    });
  }
  if (!resolveChannel) {
    throw refused(403, 'This calling channel is unavailable.');
  }
  if (input.ownerDelivery) {
    throw refused(400, 'WhatsApp calls use app audio.');
  }
  return { channel: await resolveChannel(input.channelId, line) };
}
