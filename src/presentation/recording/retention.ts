/*
 * Puts into words when a call's audio is deleted, from the choice of a retention through the
 * deletion's progress to what is said afterwards. The periods come from the domain's constants, so
 * the sentences follow when those change. Nothing here reads the clock: the one function that
 * depends on the time is given it.
 */
import {
  audioDeletionDue,
  type AudioRetention,
  audioReviewGraceMs,
  type CallRecording,
  carrierRecordingRetentionMs,
  dayMs,
  type LiveCallRecord,
} from '@/domain';
import { shortDate } from '../words/dates';

/**
 * Neither this quotient nor the next is rounded, so a period that isn't whole would show its
 * fraction in the sentences.
 */
const retentionDays = carrierRecordingRetentionMs / dayMs;
const graceHours = audioReviewGraceMs / 3_600_000;

export const audioRetentionChoices: readonly {
  value: AudioRetention;
  label: string;
  detail: string;
}[] = [
  {
    value: 'after-review',
    label: "Until I've reviewed the call",
    detail: `Deleted ${graceHours} hours after you open the finished transcript or summary.`,
  },
  {
    value: 'after-summary',
    label: "Only until it's summarized",
    detail: 'Deleted as soon as the summary is ready.',
  },
  {
    value: 'keep',
    label: `For ${retentionDays} days`,
    detail: `Normally deleted after ${retentionDays} days, subject to the recording’s expiry.`,
  },
];

/** One sentence on when a call's audio goes. */
export function audioRetentionSummary(retention: string | undefined, expiresAt?: number): string {
  // Compared with undefined, so an expiry of 0 still counts as a moment.
  const date = expiresAt === undefined ? undefined : shortDate(expiresAt);
  const bound = date ? `by ${date}` : `at its normal ${retentionDays}-day expiry`;
  if (retention === 'after-review') {
    return `Audio deletes ${graceHours} hours after your first review of the finished call, or ${bound}, whichever comes first.`;
  }
  if (retention === 'after-summary') {
    return `Audio deletes once the summary is ready, or ${bound}, whichever comes first.`;
  }
  // With a date, 'keep' and an unknown or absent retention read alike; only without one are they
  // told apart.
  if (date) return `Audio is available until ${date}.`;
  return retention === 'keep'
    ? `Audio is normally kept for ${retentionDays} days.`
    : 'Audio is available until the recording expires.';
}

/**
 * A deletion that is due goes before the recording's own expiry. Undefined when there is neither.
 */
export function audioAvailableUntil(call: LiveCallRecord): number | undefined {
  return audioDeletionDue(call)?.at ?? call.recording?.expiresAt;
}

/**
 * A reason that isn't listed falls back to the plain "Audio deleted."
 */
const deletedSentences: Partial<Record<string, string>> = {
  'after-review': 'Audio deleted after review.',
  'after-summary': 'Audio deleted after the summary was saved.',
  expired: 'Audio deleted at its recording expiry.',
};

const REST_IS_SAVED = 'The transcript and summary are still saved.';

export function audioDeletionMessage(reason: string): string {
  return `${deletedSentences[reason] ?? 'Audio deleted.'} ${REST_IS_SAVED}`;
}

export function audioDeletionStatus(
  { reason, requestedAt, completedAt }: NonNullable<CallRecording['deletion']>,
  now: number,
): string {
  if (completedAt !== undefined) return audioDeletionMessage(reason);
  // Exactly a day after the request it still reads as deleting; one millisecond later it is
  // delayed.
  return now - requestedAt > dayMs
    ? "Audio deletion is delayed. It can't be played, and the transcript and summary are still saved."
    : `Deleting audio… ${REST_IS_SAVED}`;
}
