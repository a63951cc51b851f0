import { z } from 'zod';
import { textLimit } from '../base/textLimit';
import { RequestId } from '../base/requestId';
import { taggedError } from '../base/taggedError';
import { MeetingBotStatus } from './meetingBotStatus';
import { canonicalMeetUrl, MeetUrl } from './meetUrl';

/** A bot bears the request id of the start request that made it. */
const MeetingBotId = RequestId;

/** The provider's id of a bot. */
export const RecallBotId = z
  .string()
  .regex(/^[0-9a-f]{8}-[0-9a-f]{4}-[0-9a-f]{4}-[0-9a-f]{4}-[0-9a-f]{12}$/);
export type RecallBotId = z.infer<typeof RecallBotId>;

const targetText = z.string().min(1).check(textLimit(512));

/** The conversation that the notes are saved with. */
export const MeetingTarget = z.object({ lineId: targetText, peer: targetText });
export type MeetingTarget = z.infer<typeof MeetingTarget>;

export const StartMeetingBot = z.object({
  requestId: MeetingBotId,
  platform: z.literal('google-meet'),
  meetingUrl: MeetUrl,
  target: MeetingTarget.optional(),
  /** The owner has the others' permission to record and transcribe. */
  disclosureAccepted: z.literal(true),
});
export type StartMeetingBot = z.infer<typeof StartMeetingBot>;

/** Milliseconds since the Unix epoch. */
const time = z.number();

export const MeetingBot = z.object({
  id: MeetingBotId,
  /** The meeting's call record. */
  callId: z.string().min(1),
  platform: z.literal('google-meet'),
  /** In canonical form. */
  meetingUrl: MeetUrl,
  target: MeetingTarget.optional(),
  status: MeetingBotStatus,
  createdAt: time,
  updatedAt: time,
  recallBotId: RecallBotId.optional(),
  /** When the bot first was in the call. */
  startedAt: time.optional(),
  /** Until when a "creating" bot holds its meeting. */
  reconcileUntil: time.optional(),
  stopRequestedAt: time.optional(),
  transcriptRequestedAt: time.optional(),
  audioSavedAt: time.optional(),
  /** When cleaning up at the provider was given up. */
  cleanupExhaustedAt: time.optional(),
  transcriptDeadlineAt: time.optional(),
  transcriptFailed: z.boolean().optional(),
  recordingDeleted: z.boolean().optional(),
  /** One sentence for the owner about the last failure. */
  error: z.string().optional(),
  /** The time of the last provider event that was applied. */
  lastProviderAt: time.optional(),
  /** When the provider's copy of the media was deleted. */
  mediaDeletedAt: time.optional(),
});
export type MeetingBot = z.infer<typeof MeetingBot>;

export class MeetingBotError extends taggedError('MeetingBotError')<{
  reason: 'invalid' | 'not-found' | 'conflict' | 'configuration' | 'provider' | 'uncertain';
  message: string;
}> {}

type MeetingStart = Pick<StartMeetingBot, 'requestId' | 'platform' | 'meetingUrl' | 'target'>;

/** Tells a repeated start request from another one under the same id. */
export function meetingFingerprint(request: MeetingStart): string {
  const { platform, meetingUrl, target } = request;
  return JSON.stringify([
    platform,
    canonicalMeetUrl(meetingUrl),
    target?.lineId ?? null,
    target?.peer ?? null,
  ]);
}

const statusesThatHoldAMeeting: readonly MeetingBotStatus[] = [
  'creating',
  'scheduled',
  'joining',
  'waiting-room',
  'in-call',
  'recording',
];
const creationMs = 120_000;

/** A meeting takes one active bot, whatever conversation its notes are saved with. */
export function authorizeMeetingStart(
  request: MeetingStart,
  bots: readonly MeetingBot[],
  now = Date.now(),
): void {
  const meetingUrl = canonicalMeetUrl(request.meetingUrl);
  const isTaken = bots.some(
    (bot) =>
      bot.id !== request.requestId &&
      bot.meetingUrl === meetingUrl &&
      statusesThatHoldAMeeting.includes(bot.status) &&
      (bot.status !== 'creating' || now < (bot.reconcileUntil ?? bot.createdAt + creationMs)),
  );
  if (isTaken) {
    throw new MeetingBotError({
      reason: 'conflict',
      message:
        'Meeting notes are already active for this meeting. Check their status before starting again.',
    });
  }
}
