// Only a service runs this, never the app.

import { taggedError } from '../../../base/taggedError';

/** `retryable` tells whether trying again can help. */
type StepFailure = { message: string; retryable: boolean };

export class RecordingProcessingError extends taggedError(
  'RecordingProcessingError',
)<StepFailure> {}

/** The raw sound could not be turned into Ogg. */
export class RecordingTranscodeError extends taggedError('RecordingTranscodeError')<StepFailure> {}

export class RecordingInvalidInput extends taggedError('RecordingInvalidInput')<{
  message: string;
}> {
  static readonly status = 400;
}

export class RecordingUnavailable extends taggedError('RecordingUnavailable')<{ message: string }> {
  static readonly status = 503;
}

/** To a caller without a valid token the endpoint does not exist. */
export class RecordingUnauthorized extends taggedError('RecordingUnauthorized')<object> {
  static readonly status = 404;
}
