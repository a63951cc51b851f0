import { z } from 'zod';
import { textLimit } from '../base/textLimit';

/** The small records that a call record carries and that several rules of their own work on. */

export const TranscriptSpeaker = z.enum(['owner', 'remote', 'assistant', 'unknown']);
export type TranscriptSpeaker = z.infer<typeof TranscriptSpeaker>;

/** One utterance. Times are in milliseconds on the call's transcript time base. */
export const TranscriptSegmentSchema = z.object({
  id: z.string().min(1),
  speaker: TranscriptSpeaker,
  /** One separated voice; speaker-name corrections refer to it. */
  speakerId: z.string().min(1).optional(),
  attributionKey: z.enum(['owner', 'remote', 'assistant', 'left', 'right', 'unknown']).optional(),
  speakerDisplayName: z.string().min(1).optional(),
  text: z.string().min(1),
  startedAtMs: z.number().min(0).optional(),
  endedAtMs: z.number().min(0).optional(),
  model: z.string().min(1).optional(),
  channel: z.enum(['inbound', 'outbound']).optional(),
  /** The people audible on a channel they share. */
  participantLabels: z.array(z.string().min(1)).optional(),
});
export type TranscriptSegmentSchema = z.infer<typeof TranscriptSegmentSchema>;

/** The owner's corrections of who a separated voice is. */
export const TranscriptSpeakerLabels = z.array(
  z.object({
    speakerId: z.string().min(1),
    names: z
      .array(z.string().min(1).check(textLimit(80)))
      .min(1)
      .max(4),
  }),
);
export type TranscriptSpeakerLabels = z.infer<typeof TranscriptSpeakerLabels>;

/** Where the owner stands on an assistant call, from "not there" to "talking". */
export const CallParticipation = z.enum([
  'assistant_active',
  'owner_requested',
  'device_ringing',
  'owner_answered',
  'bridging_owner',
  'owner_active',
]);
export type CallParticipation = z.infer<typeof CallParticipation>;

/** The caller was asked, on the owner's behalf, to call back later. */
export const AssistantZandleOutcome = z.object({
  /** The owner's message that asked for it. */
  zandleId: z.string(),
  revision: z.number(),
  outcome: z.literal('asked_to_call_back_later'),
  /** When the assistant's words reached the caller. */
  audioForwardedAt: z.number().optional(),
  supersededAt: z.number().optional(),
});
export type AssistantZandleOutcome = z.infer<typeof AssistantZandleOutcome>;
