/*
 * Decides whether a call's recording can be played, how long it is, and what notice and controls
 * its player shows. Playability rests on one check, savedRecordingSource, which both
 * recordingAvailable and recordingPlayerModel use, so lists and player follow the same rule.
 * Expiry is worked out from the clock as well as from the stored status. The player model replaces
 * the status with 'expired' before choosing a notice, so that notice and audio agree.
 */
import type { CallRecording, LiveCallRecord } from '@/domain';
import { callConnected } from '../calls/callStatus';
import { audioDeletionStatus } from './retention';

export const recordingProcessingMessage = 'Processing recording…';
export const recordingFailedMessage =
  "The recording couldn't be saved. The summary and transcript are kept.";

export type RecordingNotice = { text: string; tone: 'quiet' | 'progress' | 'alert' };

export type SavedRecordingSource = { label: string; voice: 'full'; url: string };

export type RecordingPlayerModel = {
  notice?: RecordingNotice;
  fullCall?: { url: string; caption: string };
  /**
   * Passed through from the caller, and present only while the status is 'ready' after the expiry
   * check.
   */
  availableUntil?: number;
  deletable: boolean;
};

export function recordingProcessing(recording: CallRecording | undefined): boolean {
  return recording?.status === 'processing';
}

export function recordingFailed(recording: CallRecording | undefined): boolean {
  return recording?.status === 'failed';
}

export function recordingHasExpired(recording: CallRecording, now = Date.now()): boolean {
  // The limit is inclusive: a recording expiring at noon is expired at noon. Without an expiry
  // time, Infinity keeps the clock from ending it, and the status alone decides.
  return recording.status === 'expired' || (recording.expiresAt ?? Infinity) <= now;
}

/** Where the recording can be played from, while it can. */
export function savedRecordingSource(
  recording: CallRecording | undefined,
  now = Date.now(),
): SavedRecordingSource | undefined {
  if (recording?.status !== 'ready' || !recording.playbackUrl) return undefined;
  // Only a known length of zero rules out playing. An undefined length passes, so a recording
  // whose length hasn't been reported can still be played.
  if (recording.playbackDurationSeconds === 0 || recordingHasExpired(recording, now)) {
    return undefined;
  }
  return { label: 'Call recording', voice: 'full', url: recording.playbackUrl };
}

export function recordingAvailable(call: LiveCallRecord, now: number): boolean {
  // A ready recording isn't enough; the call must also count as connected.
  return callConnected(call) && savedRecordingSource(call.recording, now) !== undefined;
}

/** The length without the lead-in that the player skips. */
export function recordingDurationSeconds(
  recording: CallRecording | undefined,
  fallbackSeconds: number,
): number {
  if (recording?.playbackDurationSeconds === undefined) return fallbackSeconds;
  // The offset is in milliseconds and the length in seconds. A length of 65 with an offset of 5000
  // gives 60, and an offset longer than the recording gives 0, not a negative length.
  const skipped = (recording.playbackStartOffsetMs ?? 0) / 1000;
  return Math.max(recording.playbackDurationSeconds - skipped, 0);
}

/**
 * The satisfies clause makes the type check fail if a status has no entry, so 'ready' is listed
 * with undefined to say that it has no notice.
 */
const notices = {
  recording: { text: 'Recording this call. Audio will be available after it ends.', tone: 'quiet' },
  processing: { text: recordingProcessingMessage, tone: 'progress' },
  expired: {
    text: 'This recording has expired. The saved summary and transcript may still be available.',
    tone: 'quiet',
  },
  failed: { text: recordingFailedMessage, tone: 'alert' },
  ready: undefined,
} satisfies Record<CallRecording['status'], RecordingNotice | undefined>;

export function recordingStateNotice(
  { status, deletion }: CallRecording,
  now: number,
  live: boolean,
): RecordingNotice | undefined {
  // A deletion outranks the status, so the owner reads how the deletion stands instead of the
  // general expiry notice.
  if (deletion) return { text: audioDeletionStatus(deletion, now), tone: 'quiet' };
  // A status still at 'recording' after the call has ended is worded as processing, because
  // nothing is being recorded any more.
  return notices[status === 'recording' && !live ? 'processing' : status];
}

export function recordingPlayerModel(
  stored: CallRecording,
  view: { now?: number; openedAt: number; availableUntil?: number; live: boolean },
): RecordingPlayerModel {
  const { now = Date.now(), openedAt, availableUntil, live } = view;
  // The service may say so only later.
  const status = recordingHasExpired(stored, now) ? 'expired' : stored.status;
  // The notice is timed from openedAt while expiry uses now, so the wording of a deletion stays
  // fixed as now moves on.
  const notice = recordingStateNotice({ ...stored, status }, openedAt, live);
  const source = savedRecordingSource(stored, now);
  // Absent parts are left out as keys, not set to undefined. Deleting is offered for ready, failed
  // and processing recordings without a deletion under way, whether or not they can be played: a
  // zero-length one has no audio here but can be deleted.
  return {
    ...(notice && { notice }),
    ...(source && { fullCall: { url: source.url, caption: source.label } }),
    ...(status === 'ready' && availableUntil !== undefined && { availableUntil }),
    deletable: ['ready', 'failed', 'processing'].includes(status) && !stored.deletion,
  };
}
