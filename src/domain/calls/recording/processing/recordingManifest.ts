// Only a service runs this, never the app.

import { z } from 'zod';

import { textLimit } from '../../../base/textLimit';

/** One speaker's raw sound as it is captured, and where what is made of it is stored. */

/** Four hours of 16,000 samples a second, of two bytes each. */
export const recordingMaximumPcmBytes = 460_800_000;
export const recordingMaximumChunkBytes = 2_000_000;
export const recordingMaximumChunks = 10_000;
export const recordingMaximumFrames = 250_000;
export const recordingMaximumManifestBytes = 4_000_000;
export const recordingMaximumOggBytes = 64_000_000;

/** These become parts of object keys, so none of them can hold a slash or a dot. */
export const RecordingOwner = z.string().regex(/^(?:[A-Za-z0-9_-]{1,200}|workspace:[a-f0-9]{64})$/);
/** A call's id, or the generation that names one capture within a call. */
export const RecordingKeyPart = z.string().regex(/^[A-Za-z0-9_-]{1,200}$/);

export const RecordingDigest = z.string().regex(/^[a-f0-9]{64}$/);

export const RecordingManifestFrame = z.object({
  timestamp: z.int().min(0),
  offset: z.int().min(0),
  bytes: z.int().min(1),
});
export type RecordingManifestFrame = z.infer<typeof RecordingManifestFrame>;

export const RecordingManifestChunk = z.object({
  key: z.string().min(1).check(textLimit(1000)),
  bytes: z.int().min(1),
  digest: RecordingDigest,
  frames: z.array(RecordingManifestFrame).min(1).max(recordingMaximumFrames),
});
export type RecordingManifestChunk = z.infer<typeof RecordingManifestChunk>;

export const RecordingManifest = z.object({
  version: z.literal(1),
  owner: RecordingOwner,
  callId: RecordingKeyPart,
  speaker: z.enum(['owner', 'remote', 'assistant']),
  generation: RecordingKeyPart,
  sampleRate: z.literal(16_000),
  sampleFormat: z.literal('s16le'),
  chunks: z.array(RecordingManifestChunk).min(1).max(recordingMaximumChunks),
});
export type RecordingManifest = z.infer<typeof RecordingManifest>;

export function recordingObjectKeys(
  owner: string,
  callId: string,
  speaker: string,
  generation: string,
): { audioKey: string; resultKey: string } {
  const folder = `recordings/${owner}/${callId}/${speaker}/${generation}`;
  return { audioKey: `${folder}/audio.ogg`, resultKey: `${folder}/result.json` };
}
