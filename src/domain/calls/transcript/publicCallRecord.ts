/*
 * Turns a stored call into the copy that is handed out, leaving the stored one unchanged. The
 * speaker names are worked out once and then used for the segments, for the older text in front of
 * them and for the call's own name fields, so that these agree. The text is rendered anew from the
 * sorted public segments, behind whatever older text can be told apart from them. Recording and
 * revision lose their channel lists on the way.
 */
import { presentFields } from '../../base/presentFields';
import type { CallRecording, LiveCallRecord } from '../callRecord';
import type { TranscriptSegmentSchema } from '../callRecordParts';
import { callRecordingPlaybackOffsetMs } from '../recording/callRecordingPlayback';
import { textBeforeSegments } from './textBeforeSegments';
import { inTranscriptOrder } from './transcriptOrder';
import { renderInternalTranscriptSegments, renderTranscriptSegments } from './transcripts';
import {
  callSegmentDisplayName,
  type CallSpeakerNames,
  callSpeakerNames,
} from './callSpeakerNames';
import { transcriptTiming } from './callTranscriptChoice';

/** The call record as the service hands it out: people by their names, audio only as playback. */
export function publicCallRecord<Call extends LiveCallRecord>(
  call: Call,
  ownerName?: string,
): Call {
  const names = callSpeakerNames(call, ownerName);
  // Kept beside the public segments because timing is judged on the stored ones and their text,
  // before names are replaced.
  const stored = call.transcriptSegments ?? [];
  const segments = inTranscriptOrder(stored.map((segment) => publicSegment(segment, names)));
  // The spread comes first so that the later fields override it. A call without segments,
  // recording or revision gains no such key, since spreading `false` or `undefined` adds nothing.
  return {
    ...call,
    name: names.remote,
    ownerDisplayName: names.owner,
    transcript: [namedHead(call, names), renderTranscriptSegments(segments)]
      .filter(Boolean)
      .join('\n'),
    transcriptTiming: transcriptTiming(stored, call.transcript || renderTranscriptSegments(stored)),
    ...(stored.length > 0 && { transcriptSegments: segments }),
    ...(call.recording && { recording: publicRecording(call, call.recording) }),
    ...(call.transcriptRevision && {
      transcriptRevision: withoutChannels(call.transcriptRevision),
    }),
  };
}

/**
 * Builds the segment from listed fields instead of copying it, so a field added to the schema
 * stays internal until it is named here.
 */
function publicSegment(
  segment: TranscriptSegmentSchema,
  names: CallSpeakerNames,
): TranscriptSegmentSchema {
  const { id, speaker, text, speakerId } = segment;
  return {
    id,
    speaker,
    ...(speakerId && { speakerId }),
    // Meeting notes already name their speakers as the meeting did.
    speakerDisplayName: id.startsWith('recall:')
      ? (segment.speakerDisplayName ?? names.unknown)
      : callSegmentDisplayName(segment, names),
    text,
    ...presentFields(segment, ['startedAtMs', 'endedAtMs']),
  };
}

function publicRecording(call: LiveCallRecord, recording: CallRecording): CallRecording {
  const playbackStartOffsetMs = callRecordingPlaybackOffsetMs(call);
  // Holds the channel count or a falsy value. Zero channels, an existing playback address or a
  // deletion all mean that no mixed address is offered.
  const isUnmixed =
    recording.status === 'ready' &&
    !recording.playbackUrl &&
    !recording.deletion &&
    recording.channels?.length;
  return {
    status: recording.status,
    channels: [],
    ...presentFields(recording, ['playbackUrl', 'playbackMimeType', 'playbackDurationSeconds']),
    ...(isUnmixed && {
      playbackUrl: `/v1/calls/${encodeURIComponent(call.id)}/recording/mixed`,
      playbackMimeType: 'audio/ogg',
    }),
    ...(playbackStartOffsetMs !== undefined && { playbackStartOffsetMs }),
    ...presentFields(recording, ['speechActivity', 'expiresAt', 'error', 'deletion']),
  };
}

function withoutChannels(revision: NonNullable<LiveCallRecord['transcriptRevision']>) {
  const { channels: _, ...rest } = revision;
  return rest;
}

/**
 * Matches a label only at the start of a line and in this exact case. An optional ` side` is
 * swallowed too, so `Caller side: Ring` becomes `Ana Ruiz: Ring`.
 */
const speakerLabel =
  /^(owner|remote|assistant|unknown|You|Owner|Them|Other person|Caller|Assistant)(?: side)?:/gm;

/** The text that stands before the segments, with the names of those who speak in it. */
function namedHead(call: LiveCallRecord, names: CallSpeakerNames): string {
  // A function is passed because a string would have patterns such as `$&` in a name expanded.
  return olderText(call).replace(speakerLabel, (_, label: string) => {
    return `${nameOfSide(label, names)}:`;
  });
}

function nameOfSide(label: string, names: CallSpeakerNames): string {
  switch (label) {
    case 'owner':
    case 'You':
    case 'Owner':
      return names.owner;
    case 'assistant':
    case 'Assistant':
      return names.assistant;
    case 'unknown':
      return names.unknown;
    // Takes `remote`, `Them`, `Other person` and `Caller`. A label added to the pattern without a
    // case above would also get the remote name.
    default:
      return names.remote;
  }
}

/** A text that does not end with its segments is an older rendering of them, and is dropped. */
function olderText({ transcript, transcriptSegments }: LiveCallRecord): string {
  // Without segments the transcript is the only text there is, so it is returned whole and
  // untrimmed.
  if (!transcriptSegments?.length) return transcript;
  const unnamed = transcriptSegments.map((segment) => ({
    ...segment,
    speakerDisplayName: undefined,
  }));
  // The stored text may carry speaker words, names or default labels, depending on how it was
  // rendered. The segments must stay in stored order here, or the endings would not match.
  const renderings = [
    renderInternalTranscriptSegments(transcriptSegments),
    renderTranscriptSegments(transcriptSegments),
    renderTranscriptSegments(unnamed),
  ];
  return textBeforeSegments(transcript, renderings) ?? '';
}
