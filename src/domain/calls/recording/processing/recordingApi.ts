// Only a service runs this, never the app.

import { z } from 'zod';
import { textLimit } from '../../../base/textLimit';

import { RecordingSpeechActivity } from '../recordingSpeechActivity';
import {
  RecordingInvalidInput,
  RecordingUnauthorized,
  RecordingUnavailable,
} from './recordingErrors';
import { RecordingDigest, RecordingKeyPart, RecordingOwner } from './recordingManifest';

/** The internal API of the service that turns captured sound into recordings. */

const manifestKey = z
  .string()
  .check(textLimit(1000))
  .regex(
    /^temporary\/(?:[A-Za-z0-9_-]+|workspace:[a-f0-9]{64})\/[A-Za-z0-9_-]+\/(owner|remote|assistant|mixed)\/[A-Za-z0-9_-]+\/manifest\.json$/,
  );

/**
 * `temporary/abc/call-1/remote/g1/manifest.json` passes. The pattern covers the whole key and its
 * variable parts admit neither dots nor slashes, so `..` or an extra level fails. So does the
 * speaker 'carrier', which is not in the list.
 */
export const RecordingProcessRequest = z.object({ manifestKey });
export type RecordingProcessRequest = z.infer<typeof RecordingProcessRequest>;

/**
 * The hexadecimal digits must be lower case and exactly 64, so whoever builds the id has to format
 * it that way.
 */
export const RecordingEnqueueRequest = z.object({
  manifestKey,
  workflowId: z.string().regex(/^recording-[a-f0-9]{64}$/),
});
export type RecordingEnqueueRequest = z.infer<typeof RecordingEnqueueRequest>;

/**
 * Only `true` parses, so a refusal has to travel as an error and not as `accepted: false`.
 */
export const RecordingEnqueueResponse = z.object({ accepted: z.literal(true) });
export type RecordingEnqueueResponse = z.infer<typeof RecordingEnqueueResponse>;

/**
 * `speechActivity` may be missing, since a recording does without it when it cannot be had. The
 * byte counts are whole numbers, and 0 is allowed.
 */
export const RecordingProcessResponse = z.object({
  speechActivity: RecordingSpeechActivity.optional(),
  status: z.enum(['ready', 'already-ready']),
  manifestDigest: RecordingDigest,
  audioKey: z.string(),
  resultKey: z.string(),
  pcmBytes: z.int().min(0),
  audioBytes: z.int().min(0),
});
export type RecordingProcessResponse = z.infer<typeof RecordingProcessResponse>;

/**
 * `owner` and `callId` have the stricter schemas because they go into a storage key. Zod drops
 * keys that an object schema does not list, so a field added by a sender has to be added here too,
 * or it vanishes without an error.
 */
const RecordingCarrierImportRequest = z.object({
  /** With `callId` it becomes the key under which the audio is stored. */
  owner: RecordingOwner,
  callId: RecordingKeyPart,
  callLegId: z.string(),
  callSessionId: z.string(),
  startedAt: z.string(),
  endedAt: z.string(),
  sourceUrl: z.string(),
  context: z.string().optional(),
  keyTerms: z.array(z.string()).optional(),
});

/**
 * These are the schemas themselves under second names, not copies, so a change to a schema changes
 * its codec as well.
 */
export const recordingProcessRequestJsonCodec = RecordingProcessRequest;
export const recordingEnqueueRequestJsonCodec = RecordingEnqueueRequest;
export const recordingProcessResponseJsonCodec = RecordingProcessResponse;

const bearer = { scheme: 'Bearer', error: RecordingUnauthorized } as const;

/**
 * Guards `process` alone. It shares its scheme and error with the internal authorization, so only
 * the name tells the two apart.
 */
export const RecordingOperatorAuthorization = {
  name: 'Vuvov.RecordingOperatorAuthorization',
  ...bearer,
} as const;

/**
 * Guards `enqueue` and `importCarrier`.
 */
export const RecordingInternalAuthorization = {
  name: 'Vuvov.RecordingInternalAuthorization',
  ...bearer,
} as const;

/**
 * A body that is not its endpoint's record is answered 400 with nothing. An error is answered with
 * its class's status, and as JSON with its `_tag` and fields.
 */
export const RecordingApiGroup = {
  name: 'recordings',
  prefix: '/internal/recordings',
  endpoints: {
    process: {
      method: 'POST',
      path: '/internal/recordings/process',
      body: RecordingProcessRequest,
      success: RecordingProcessResponse,
      errors: [RecordingInvalidInput, RecordingUnavailable],
      authorization: RecordingOperatorAuthorization,
    },
    enqueue: {
      method: 'POST',
      path: '/internal/recordings/enqueue',
      body: RecordingEnqueueRequest,
      success: RecordingEnqueueResponse,
      errors: [RecordingUnavailable],
      authorization: RecordingInternalAuthorization,
    },
    importCarrier: {
      method: 'POST',
      path: '/internal/recordings/carrier/import',
      body: RecordingCarrierImportRequest,
      success: z.unknown(),
      errors: [RecordingInvalidInput, RecordingUnavailable],
      authorization: RecordingInternalAuthorization,
    },
  },
} as const;

/**
 * Plain data: defining it opens no route and checks no token, which is left to the code that reads
 * it. The endpoint paths already contain the group's prefix, so joining the two would double it.
 */
export const RecordingApi = {
  name: 'vizez-recording-processing',
  /** Heads its OpenAPI document. */
  info: { title: 'Zandle Recording Processing', version: '1.0.0' },
  groups: [RecordingApiGroup],
} as const;
