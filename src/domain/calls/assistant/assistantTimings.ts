/*
 * Declares the shape of the timing record kept for an assistant's voice session, as zod schemas
 * from which the exported types are inferred. Smaller schemas describe one session, readback,
 * input span or turn, and AssistantTimings gathers them into lists beside a few inline shapes.
 * Nothing here measures or computes; the code sets which fields must be there and which may be
 * absent. A measurement the schemas do not name is dropped when a record is parsed, so a new one
 * has to be added here to survive.
 */
import { z } from 'zod';

/**
 * Measurements of the assistant's voice session on a call. Fields ending in `At` are times; source,
 * start and end positions lie on the call's audio; ordinals number items as they occurred.
 */

const count = z.number();
/**
 * count, time, position and span are the same plain number schema. The names tell a reader what a
 * field holds, but parsing does not notice a position put where a time belongs.
 */
const time = z.number();
const position = z.number();
const span = z.number();

/**
 * Each count is required, so a kind of event that did not occur is written as 0 and not left out.
 */
export const BackendEventCounts = z.object({
  total: count,
  created: count,
  completed: count,
  failed: count,
  cancelled: count,
  toolCallEvents: count,
  other: count,
});
export type BackendEventCounts = z.infer<typeof BackendEventCounts>;

/** One session of the back end that the assistant's voice model hands turns to. */
export const DelegationSessionReceipt = z.object({
  ordinal: count,
  configurations: z.array(
    z.object({
      kind: z.enum(['start', 'update']),
      sha256: z.string(),
      normalizedSha256: z.string(),
      bytes: count,
    }),
  ),
  omittedConfigurations: count,
  delegationCreatedEvents: count,
  backendEvents: BackendEventCounts,
});
export type DelegationSessionReceipt = z.infer<typeof DelegationSessionReceipt>;

/**
 * The request, its source position and both preparation times are required, while the later stages
 * are optional. A readback that was cancelled, or has not got that far, can thus still be
 * recorded.
 */
const HostReadback = z.object({
  requestedAt: time,
  sourceEndMs: position,
  preparationStartedAt: time,
  preparedAt: time,
  projectionReadyAt: time.optional(),
  synthesisStartedAt: time.optional(),
  synthesisReadyAt: time.optional(),
  firstAudioAt: time.optional(),
  firstNonSilentAt: time.optional(),
  completedAt: time.optional(),
  cancelledAt: time.optional(),
  cancellation: z.string().optional(),
});

const InputSpan = z.object({
  ordinal: count,
  sourceStartMs: position,
  sourceEndMs: position,
  firstSentAt: time,
  lastSentAt: time,
  firstEnqueuedAt: time.optional(),
  lastEnqueuedAt: time.optional(),
  maxQueueAgeMs: span.optional(),
  queueAgeSamples: count.optional(),
  maxNotReadyAgeMs: span.optional(),
  notReadyAgeSamples: count.optional(),
});

/**
 * A turn needs its ordinal and the bounds of the caller's audio; what follows from the provider
 * and the back end may be absent, so check for undefined before subtracting two times.
 */
const CallerTurn = z.object({
  ordinal: count,
  callerAudioStartedAt: time,
  callerAudioEndAt: time,
  callerTranscriptObservedAt: time.optional(),
  providerSpeechStoppedAt: time.optional(),
  providerAudioEndMs: position.optional(),
  inputAudioSentMsAtSpeechStop: position.optional(),
  inputTranscriptionCompletedAt: time.optional(),
  responseCreatedAt: time.optional(),
  firstOutputAudioAt: time.optional(),
  firstOutputTranscriptAt: time.optional(),
  firstNonSilentOutputAt: time.optional(),
  delegationDecision: z.enum(['awaiting-response', 'voice-only', 'delegated']).optional(),
  delegations: count.optional(),
  backendEvents: BackendEventCounts.optional(),
});

/**
 * startedAt is the one required field. Even the ordinal may be absent, unlike in CallerTurn, so do
 * not rely on it to pair the two lists.
 */
const DelegationTurn = z.object({
  ordinal: count.optional(),
  startedAt: time,
  callerAudioEndAt: time.optional(),
  callerTranscriptObservedAt: time.optional(),
  providerSpeechStartedAt: time.optional(),
  providerSpeechStoppedAt: time.optional(),
  backendCreatedAt: time.optional(),
  backendCompletedAt: time.optional(),
  completedAt: time.optional(),
  firstAudibleOutputAfterCompletionAt: time.optional(),
  firstOutputAudioAt: time.optional(),
  firstNonSilentOutputAt: time.optional(),
  firstOutputTranscriptAt: time.optional(),
});

/**
 * Lists without optional() must be present, as [] when nothing was observed. For the optional
 * ones, a missing list and an empty one both parse and stay distinct.
 */
export const AssistantTimings = z.object({
  delegationSessions: z.array(DelegationSessionReceipt).optional(),
  mediaOriginAt: time.optional(),
  hostReadbacks: z.array(HostReadback).optional(),
  readbackPrompts: z
    .array(z.object({ ordinal: count, at: time, sourceEndMs: position }))
    .optional(),
  captionRetirements: z
    .array(z.object({ ordinal: count, at: time, throughSourceMs: position, frames: count }))
    .optional(),
  nonSilentOutputBursts: z.array(
    z.object({ ordinal: count, firstObservedAt: time, lastObservedAt: time }),
  ),
  inputSpans: z.array(InputSpan),
  transcriptBursts: z.array(
    z.object({
      ordinal: count.optional(),
      speaker: z.enum(['input', 'output']),
      firstObservedAt: time,
      lastObservedAt: time,
      startMs: position,
      endMs: position,
    }),
  ),
  callerTurns: z.array(CallerTurn).optional(),
  delegationTurns: z.array(DelegationTurn),
  outputAudioBursts: z.array(
    z.object({ firstObservedAt: time, lastObservedAt: time, pcmForwardedMs: span }),
  ),
  intakeTools: z.array(
    z.object({
      tool: z.string(),
      startedAt: time,
      completedAt: time.optional(),
      status: z.string().optional(),
      persisted: z.boolean().optional(),
    }),
  ),
});
export type AssistantTimings = z.infer<typeof AssistantTimings>;
