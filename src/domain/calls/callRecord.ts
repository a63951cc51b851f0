import { z } from 'zod';

import { MeetingBotStatus } from '../accounts/meetingBotStatus';
import { Channel } from '../messaging/channelRecord';
import { AssistantOutcome } from './assistant/assistantBudgets';
import { AssistantTimings } from './assistant/assistantTimings';
import { CallAssistance } from './joining/callAssistance';
import {
  AssistantZandleOutcome,
  CallParticipation,
  TranscriptSegmentSchema,
  TranscriptSpeakerLabels,
} from './callRecordParts';
import { CallMessageOutcomeSchema } from './callMessageOutcome';
import { CallNumberRedirect } from './numberRedirect';
import { RecordingSpeechActivity } from './recording/recordingSpeechActivity';
import { ringOutcomeRecordSchema } from './ringOutcome';

/** Milliseconds since the Unix epoch. */
const time = z.number();

const participant = z.enum(['owner', 'remote', 'assistant']);

const CallRecording = z.object({
  speechActivity: RecordingSpeechActivity.optional(),
  status: z.enum(['recording', 'processing', 'ready', 'failed', 'expired']),
  /** One track for each speaker; empty once the audio is deleted. */
  channels: z
    .array(z.object({ speaker: participant, url: z.string(), mimeType: z.literal('audio/ogg') }))
    .optional(),
  sides: z
    .array(
      z.object({
        side: z.enum(['left', 'right']),
        audibleParticipants: z.array(participant),
        url: z.string(),
        mimeType: z.literal('audio/ogg'),
      }),
    )
    .optional(),
  playbackUrl: z.string().optional(),
  playbackMimeType: z.enum(['audio/ogg', 'audio/mpeg']).optional(),
  playbackDurationSeconds: z.number().optional(),
  /** From the call's start to the playback's. */
  playbackStartOffsetMs: z.number().optional(),
  playbackChannels: z
    .object({
      left: z.array(z.enum(['owner', 'assistant'])),
      right: z.tuple([z.literal('remote')]),
    })
    .optional(),
  expiresAt: time.optional(),
  error: z.string().optional(),
  deletion: z
    .object({ reason: z.string(), requestedAt: time, completedAt: time.optional() })
    .optional(),
});
export type CallRecording = z.infer<typeof CallRecording>;

/**
 * The one record of a call that the service writes, sync carries and every call view is built from.
 * It sets no ranges: the rules that write a field do.
 */
export const LiveCallRecord = z.object({
  /** Absent for an ordinary carrier call. */
  channel: Channel.optional(),
  meeting: z
    .object({
      botId: z.string(),
      url: z.string(),
      status: MeetingBotStatus,
      /** The conversation the notes belong to. */
      conversationId: z.string().optional(),
    })
    .optional(),
  id: z.string(),
  /** The media runs through the service's room, which devices join by invitation. */
  transport: z.literal('room').optional(),
  /** Room rules trust only data of the call's current generation. */
  mediaGeneration: z.number().optional(),
  roomInvitationEnds: z
    .array(
      z.object({
        eventId: z.string(),
        invitationId: z.string(),
        deviceId: z.string(),
        generation: z.number(),
        expiresAt: time,
      }),
    )
    .optional(),
  roomInvitations: z
    .array(
      z.object({
        id: z.string(),
        deviceId: z.string(),
        generation: z.number(),
        expiresAt: time,
        ringOutcome: ringOutcomeRecordSchema.optional(),
      }),
    )
    .optional(),
  qaParticipants: z
    .array(
      z.object({
        kind: z.literal('qa_probe'),
        admissionId: z.string(),
        admittedAt: time,
        joinedAt: time.optional(),
        endedAt: time.optional(),
        outcome: z.enum(['left', 'revoked', 'expired', 'call-ended']).optional(),
      }),
    )
    .optional(),
  lineId: z.string(),
  /** The other party's number, whoever called. */
  destination: z.string(),
  /** "Caller", "Other person" and "Unknown" mean that no name is known. */
  name: z.string(),
  ownerDisplayName: z.string().optional(),
  transcriptTiming: z.enum(['timed', 'untimed', 'unavailable']).optional(),
  direction: z.enum(['incoming', 'outgoing']),
  numberRedirect: CallNumberRedirect.optional(),
  /** The owner talks, or the assistant does for the owner. */
  mode: z.enum(['direct', 'delegate']),
  /** One of `callStatuses`, or a word of the voice provider as it reported it. */
  status: z.string(),
  createdAt: time,
  answeredAt: time.optional(),
  durationSeconds: z.number(),
  /** Counted from `createdAt`. */
  maxDurationSeconds: z.number(),
  /** The brief the assistant works to. */
  objective: z.string().optional(),
  /** The owner talks on their own cell instead of through the app. */
  ownerDelivery: z.literal('cellular').optional(),
  createdByApiKey: z.string().optional(),
  taskId: z.string().optional(),
  providerSid: z.string().optional(),
  /** The owner device's own voice call for this call. */
  clientSid: z.string().optional(),
  bridgeEvents: z
    .array(
      z.object({
        leg: z.enum(['device', 'remote', 'unmapped']),
        occurredAtMs: time.optional(),
        handledAtMs: time,
      }),
    )
    .optional(),
  provider: z.enum(['twilio', 'telnyx']).optional(),
  providerRef: z
    .object({
      provider: z.enum(['twilio', 'telnyx']),
      callControlId: z.string().optional(),
      callLegId: z.string().optional(),
      messageId: z.string().optional(),
    })
    .optional(),
  assistantJoined: z.boolean().optional(),
  assistantStatus: z.enum(['joining', 'active', 'off', 'failed']).optional(),
  assistantOutcome: AssistantOutcome.optional(),
  assistantZandleOutcome: AssistantZandleOutcome.optional(),
  participation: CallParticipation.optional(),
  /** The open request for the owner to step in. */
  takeover: z
    .object({
      requestId: z.string(),
      requestedAt: time,
      expiresAt: time,
      reason: z.string().optional(),
      requestedBy: z.enum(['owner', 'assistant']).optional(),
    })
    .optional(),
  assistance: CallAssistance.optional(),
  openaiSessionId: z.string().optional(),
  assistantTimings: AssistantTimings.optional(),
  summary: z.string(),
  messageOutcome: CallMessageOutcomeSchema.optional(),
  transcript: z.string(),
  transcriptSegments: z.array(TranscriptSegmentSchema).optional(),
  transcriptionStatus: z.enum(['idle', 'listening', 'processing', 'complete', 'failed']).optional(),
  transcriptionError: z.string().optional(),
  recording: CallRecording.optional(),
  postCallStatus: z.enum(['idle', 'processing', 'complete', 'failed']).optional(),
  postCallError: z.string().optional(),
  postCallRevision: z.number().optional(),
  /** The latest regeneration of the transcript. */
  transcriptRevision: z
    .object({
      revision: z.number(),
      requestedAt: time,
      detectedLanguage: z.string().optional(),
      context: z.string().optional(),
      channels: z
        .array(
          z.object({
            channel: z.enum(['owner', 'remote', 'assistant', 'left', 'right']),
            speakerId: z.string().optional(),
            participantLabels: z.array(z.string()),
          }),
        )
        .optional(),
      speakerLabels: TranscriptSpeakerLabels.optional(),
    })
    .optional(),
  /** Whether captions and the transcript are kept. */
  capture: z.boolean(),
  recordAudio: z.boolean().optional(),
  audioRetention: z.string().optional(),
  transcriptReviewedAt: time.optional(),
  /** From this time on readers treat the transcript as empty. */
  transcriptExpiresAt: time.optional(),
  /** One sentence saying why the call failed. */
  error: z.string().optional(),
  ownerTransferFailure: z.literal('owner-not-reachable').optional(),
  stirShaken: z.object({ attestation: z.string(), validated: z.boolean().optional() }).optional(),
  placedFromCell: z.object({ hotlineCallId: z.string() }).optional(),
  ownerHotline: z.object({ authentication: z.string() }).optional(),
  /** The incoming rule that decided the call. */
  incomingRule: z
    .object({
      version: z.number(),
      caller: z.string(),
      group: z
        .object({
          id: z.string(),
          name: z.string(),
          rule: z.object({
            incoming: z.string(),
            whenAway: z.string(),
            disclosure: z.array(z.string()),
            ringThroughDnd: z.boolean(),
          }),
        })
        .optional(),
    })
    .optional(),
  /** What the caller told the assistant; the intake's own record knows the rest of its fields. */
  intake: z
    .looseObject({ status: z.string(), fields: z.record(z.string(), z.unknown()), updatedAt: time })
    .optional(),
  /** Brief items the assistant may have told a caller who was not to hear them. */
  suspectedDisclosures: z.array(z.string()).optional(),
  endReason: z.string().optional(),
  endedBy: z.object({ actor: z.string(), name: z.string() }).optional(),
  ownerDroppedAt: time.optional(),
  devicesUnreachable: z.boolean().optional(),
  ownerAnswerAttempt: z.object({ at: time, connectedAt: time.optional() }).optional(),
});
export type LiveCallRecord = z.infer<typeof LiveCallRecord>;
