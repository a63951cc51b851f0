/*
 * Makes up the audio of a recorded call as a WAV file in which each speaker is a steady tone. The
 * endpoint first rules out deleted, expired or missing audio, then takes the spans from speechOf
 * and keeps those of the speakers on the requested track. Nothing is stored; the file is built
 * anew for each request.
 */
import type { LiveCallRecord } from '@/domain/calls/callRecord';
import type { TranscriptSpeaker } from '@/domain/calls/callRecordParts';
import { refused } from '@/domain/calls/liveError';
import { audioDeletionDue } from '@/domain/calls/recording/audioDeletion';
import { callRecordingPlaybackOffsetMs } from '@/domain/calls/recording/callRecordingPlayback';
import { get } from '../../endpoint';
import { fileAnswer } from '../../media/fileAnswer';
import { wav } from '../../media/wav';
import { storedCall } from '../../phone';

/** Each speaker has a tone, so that a seek to the wrong place can be heard. */
const hertzOf: Record<TranscriptSpeaker, number> = {
  owner: 330,
  remote: 220,
  assistant: 495,
  unknown: 275,
};

const everybody = ['owner', 'remote', 'assistant', 'unknown'] as const;
/**
 * A track that is not listed here gives no speakers and so ends in a 404.
 */
const tracks = new Map<string | undefined, readonly TranscriptSpeaker[]>([
  ['owner', ['owner']],
  ['remote', ['remote']],
  ['assistant', ['assistant']],
  ['mixed', everybody],
  ['carrier', everybody],
  ['carrier-left', ['owner', 'assistant']],
  ['carrier-right', ['remote']],
]);

export const callAudioEndpoint = get(
  '/v1/calls/:id/recording/:track',
  ({ account, params, headers }) => {
    const call = storedCall(account, params.id);
    const speakers = tracks.get(params.track);
    // The due time is checked here too, so expired audio is refused even if its deletion has not
    // been recorded yet. A call without a due time counts as never expiring.
    if (call.recording?.deletion || (audioDeletionDue(call)?.at ?? Infinity) <= Date.now()) {
      throw refused(410, 'This recording is no longer available.');
    }
    if (!speakers || call.recording?.status !== 'ready') {
      throw refused(404, 'This call has no saved audio.');
    }
    const lengthMs = (call.recording.playbackDurationSeconds ?? call.durationSeconds) * 1000;
    const tones = speechOf(call, lengthMs)
      .filter(({ speaker }) => speakers.includes(speaker))
      .map(({ speaker, ...span }) => ({ ...span, hertz: hertzOf[speaker] }));
    return fileAnswer(wav(lengthMs, tones), 'audio/wav', headers);
  },
);

type Speech = { speaker: TranscriptSpeaker; startMs: number; endMs: number };

const usualTurnMs = 4000;

/** Who speaks when: by the transcript, else by the speech activity, else by turns. */
function speechOf(call: LiveCallRecord, lengthMs: number): Speech[] {
  // Segments without a start are left out; one without an end is taken to last two seconds.
  const timed = (call.transcriptSegments ?? []).flatMap(({ speaker, startedAtMs, endedAtMs }) =>
    startedAtMs === undefined
      ? []
      : { speaker, startMs: startedAtMs, endMs: endedAtMs ?? startedAtMs + usualTurnMs / 2 },
  );
  if (timed.length > 0) return timed;
  const channels = call.recording?.speechActivity?.channels;
  if (channels) {
    return channels.flatMap(({ speaker, spans }) => spans.map((span) => ({ speaker, ...span })));
  }
  const offsetMs = callRecordingPlaybackOffsetMs(call) ?? 0;
  // Owner and remote alternate, with half a second of silence after each turn. For 10 seconds
  // without an offset this gives three turns: 0 to 3500 for the owner, 4000 to 7500 for the
  // remote, and 8000 to 11500 for the owner again.
  return Array.from({ length: Math.ceil(lengthMs / usualTurnMs) }, (_, turn) => {
    const startMs = offsetMs + turn * usualTurnMs;
    return { speaker: turn % 2 ? 'remote' : 'owner', startMs, endMs: startMs + usualTurnMs - 500 };
  });
}
