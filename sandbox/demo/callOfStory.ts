/*
 * Turns a told call into the record that the app syncs. The spoken lines first become timed turns,
 * and from these follow the length, the transcript, its segments and the speech spans of the
 * recording. What the story gives in `record` is spread last and so wins over what was derived.
 * The recording comes after that, because it is made from the finished call.
 */
import type { CallRecording } from '@/domain/calls/callRecord';
import type { TranscriptSegmentSchema } from '@/domain/calls/callRecordParts';
import type { CallerIntake } from '@/domain/calls/intake/callerIntake';
import { callEndedAt, deletedRecording } from '@/domain/calls/recording/audioDeletion';
import { renderInternalTranscriptSegments } from '@/domain/calls/transcript/transcripts';
import type { SyncedCall } from '@/domain/sync';
import { readyRecording } from '../endpoints/recordings/readyRecording';
import type { CallStory, Said } from './story';

/**
 * Counts twice: a completed call is answered this long after it was created, and in a timed call
 * the turns start after it.
 */
const ringingMs = 6000;
/**
 * Speaking time for one character, so a text of 50 characters lasts 3100 ms.
 */
const letterMs = 62;
const pauseMs = 700;

type Turn = TranscriptSegmentSchema & { startedAtMs: number; endedAtMs: number };

/** The record that the service would have kept of a call that went as told. */
export function callOfStory(story: CallStory, lineId: string, createdAt: number): SyncedCall {
  const { id, direction, status = 'completed', said = [], intake, recording } = story;
  // Only a call that went through a room knows when in its recording the ringing ends.
  const timed = recording !== 'activity' && recording !== 'untimed';
  const turns = turnsOf(id, said, timed ? ringingMs : 0);
  // Runs from the first word to the last, so the ringing stays out. A single turn of 3100 ms is
  // rounded up to 4 seconds and becomes a call of 6. Without turns both ends fall back to 0.
  const talkMs = (turns.at(-1)?.endedAtMs ?? 0) - (turns[0]?.startedAtMs ?? 0);
  const call: SyncedCall = {
    id,
    lineId,
    destination: story.with.number,
    name: story.with.name ?? 'Caller',
    direction,
    mode: 'direct',
    status,
    createdAt,
    ...(status === 'completed' && { answeredAt: createdAt + ringingMs }),
    ...(timed && { transport: 'room' }),
    durationSeconds: story.seconds ?? (turns.length > 0 ? Math.ceil(talkMs / 1000) + 2 : 0),
    maxDurationSeconds: 3600,
    summary: story.summary ?? '',
    transcript: renderInternalTranscriptSegments(turns),
    capture: turns.length > 0,
    ...(turns.length > 0 && { transcriptionStatus: 'complete', postCallStatus: 'complete' }),
    ...(turns.length > 0 && timed && { transcriptSegments: turns }),
    ...assistantsPart(said),
    ...(intake && { intake: intakeOf(intake, createdAt + talkMs), messageOutcome: 'left' }),
    ...story.record,
  };
  if (!recording) return call;
  return { ...call, recordAudio: true, recording: recordingOf(call, recording, turns) };
}

/**
 * Each turn waits `pauseMs` after the end of the one before, so no two overlap. From a start of
 * 6000, a first text of 10 characters runs from 6700 to 7320.
 */
function turnsOf(callId: string, said: readonly Said[], startMs: number): Turn[] {
  let endedAtMs = startMs;
  return said.map(([speaker, text], index) => {
    const startedAtMs = endedAtMs + pauseMs;
    endedAtMs = startedAtMs + text.length * letterMs;
    const speakerId = `voice-${speaker}`;
    return { id: `${callId}:${index}`, speaker, speakerId, text, startedAtMs, endedAtMs };
  });
}

/**
 * Spread after `mode: 'direct'`, so a single line of the assistant's is enough to make the call a
 * delegated one.
 */
function assistantsPart(said: readonly Said[]): Partial<SyncedCall> {
  const speaks = (who: Said[0]) => said.some(([speaker]) => speaker === who);
  if (!speaks('assistant')) return {};
  return {
    mode: 'delegate',
    assistantJoined: true,
    assistantStatus: 'off',
    participation: speaks('owner') ? 'owner_active' : 'assistant_active',
  };
}

function intakeOf(told: NonNullable<CallStory['intake']>, at: number): CallerIntake {
  const { callbackConfirmed, ...answers } = told;
  const fields = Object.entries(answers).map(([field, value]) => [field, { value }]);
  return {
    source: 'caller',
    status: 'submitted',
    completionBasis: 'full-intake',
    fields: Object.fromEntries(fields),
    ...(callbackConfirmed && { callbackConfirmed, callbackSource: 'spoken' }),
    updatedAt: at,
    submittedAt: at,
  };
}

function recordingOf(call: SyncedCall, kind: CallStory['recording'], turns: Turn[]): CallRecording {
  const ready = readyRecording(call);
  if (kind === 'deleted') {
    const at = callEndedAt(call) + 60_000;
    return deletedRecording(ready, { reason: 'manual', requestedAt: at, completedAt: at });
  }
  if (kind !== 'activity') return ready;
  // Here the turns were counted without the ringing, so the first span starts at 700 ms. What the
  // assistant says gets no channel.
  const channels = (['owner', 'remote'] as const).map((speaker) => ({
    speaker,
    spans: turns
      .filter((turn) => turn.speaker === speaker)
      .map(({ startedAtMs, endedAtMs }) => ({ startMs: startedAtMs, endMs: endedAtMs })),
  }));
  return { ...ready, speechActivity: { version: 1, channels } };
}
