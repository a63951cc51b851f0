// Only a service runs this, never the app.

import { sha256 } from '@noble/hashes/sha2.js';
import { bytesToHex, utf8ToBytes } from '@noble/hashes/utils.js';
import { z } from 'zod';

import { textLimit } from '../../../base/textLimit';
import { RecordingProcessingError } from './recordingErrors';
import { RecordingKeyPart, recordingObjectKeys, RecordingOwner } from './recordingManifest';

/** The finished tracks of one call, mixed for playback or publication. */

export const FinalizedRecordingMixSource = z.object({
  speaker: z.enum(['owner', 'remote', 'assistant', 'carrier', 'mixed']),
  audioKey: z.string().check(textLimit(1000)),
  /** The stored object's version tag. */
  etag: z.string().check(textLimit(200)),
});
export type FinalizedRecordingMixSource = z.infer<typeof FinalizedRecordingMixSource>;

export const FinalizedRecordingMixRequest = z.object({
  owner: RecordingOwner,
  callId: RecordingKeyPart,
  generation: RecordingKeyPart,
  operation: z.enum(['publish', 'playback']),
  format: z.enum(['ogg', 'mp3']),
  sources: z.array(FinalizedRecordingMixSource).min(1).max(3),
});
export type FinalizedRecordingMixRequest = z.infer<typeof FinalizedRecordingMixRequest>;

const mixingMethod = 'centered-limited-v1';

/** Whether a source is a finished object of this call and of its speaker. */
export function finalizedRecordingSourceKey(
  { owner, callId }: Pick<FinalizedRecordingMixRequest, 'owner' | 'callId'>,
  { speaker, audioKey }: FinalizedRecordingMixSource,
): boolean {
  const track = `${owner}/${callId}/${speaker}`;
  if (audioKey === `legacy/${track}.ogg`) return true;
  if (speaker === 'carrier') return audioKey === `recordings/${track}/audio.ogg`;
  const generation = audioKey.split('/').at(-2) ?? '';
  return (
    RecordingKeyPart.safeParse(generation).success &&
    audioKey === recordingObjectKeys(owner, callId, speaker, generation).audioKey
  );
}

export function validateFinalizedRecordingMix(
  request: FinalizedRecordingMixRequest,
): FinalizedRecordingMixRequest {
  const { sources } = request;
  const speakers = new Set(sources.map(({ speaker }) => speaker));
  // A track that holds everybody already is mixed alone.
  const doubled = sources.length > 1 && (speakers.has('carrier') || speakers.has('mixed'));
  const finished = sources.every((source) => finalizedRecordingSourceKey(request, source));
  if (speakers.size === sources.length && !doubled && finished) return request;
  throw new RecordingProcessingError({
    message: 'Finalized mix sources must be distinct finalized objects of this call.',
    retryable: false,
  });
}

/** A repeated request names the same output, and any change of a source another. */
export function finalizedRecordingMixGeneration(
  request: Pick<FinalizedRecordingMixRequest, 'owner' | 'callId' | 'sources'>,
): string {
  const sources = request.sources.map(({ speaker, audioKey, etag }) => [speaker, audioKey, etag]);
  const text = JSON.stringify([mixingMethod, request.owner, request.callId, sources]);
  return bytesToHex(sha256(utf8ToBytes(text)));
}
