import { dayMs, type LiveCallRecord } from '@/domain';
import { onPhoneClock } from '@/platform/serviceClock';
import { elapsedLabel } from '../words/durations';

export type CallClockTiming = {
  /** From when the call's clock counts, by the phone's own. */
  startedAt: number;
  /** How long after the record's creation that is. */
  offsetMs: number;
  playbackOffsetMs: number;
};

export type TurnTiming = {
  /** On the call's clock, as text. */
  at?: string;
  /** On the recording. */
  startMs?: number;
  endMs?: number;
};

export function callClockTiming(
  call: Pick<LiveCallRecord, 'answeredAt' | 'createdAt' | 'meeting'> & {
    voiceConnectedAt?: number;
  },
): CallClockTiming {
  const createdAt = onPhoneClock(call.createdAt);
  const answeredAt = call.answeredAt === undefined ? undefined : onPhoneClock(call.answeredAt);
  // The phone itself has noted when its voice connected.
  const startedAt = answeredAt ?? call.voiceConnectedAt ?? createdAt;
  const offsetMs = call.meeting ? 0 : Math.max(startedAt - createdAt, 0);
  return { startedAt, offsetMs, playbackOffsetMs: 0 };
}

export function transcriptTurnTiming(
  { startedAtMs, endedAtMs }: { startedAtMs?: number; endedAtMs?: number },
  clockOffsetMs = 0,
  playbackOffsetMs = 0,
): TurnTiming {
  const timing: TurnTiming = {};
  if (startedAtMs !== undefined) {
    // A greater number is a date, not a time within the call.
    if (startedAtMs < dayMs) timing.at = elapsedLabel(clockOffsetMs, startedAtMs);
    timing.startMs = Math.max(startedAtMs - playbackOffsetMs, 0);
  }
  if (endedAtMs !== undefined) timing.endMs = Math.max(endedAtMs - playbackOffsetMs, 0);
  return timing;
}
