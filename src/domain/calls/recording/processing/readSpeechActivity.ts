// Only a service runs this, never the app.

import { decode } from '../../../base/record';
import { RecordingSpeechActivity } from '../recordingSpeechActivity';

/** A recording does without its speech activity rather than fail, or wait, for it. */

type Track = { callId: string; speaker: string };

const timeoutMs = 60_000;

export async function readRecordingSpeechActivityResponse(
  response: Pick<Response, 'ok' | 'status' | 'json'>,
): Promise<unknown> {
  if (response.ok) return response.json();
  // The error's name is what reaches the log as `causeClass`; the message with the HTTP status
  // does not.
  throw namedError('RecordingSpeechDecoderError', `Activity decoder HTTP ${response.status}.`);
}

export function readRecordingSpeechActivity(
  value: unknown,
  track: Track,
): RecordingSpeechActivity | undefined {
  // An absent value is no failure and leaves no log line, unlike a value that does not fit the
  // schema.
  if (value === undefined) return undefined;
  const activity = decode(RecordingSpeechActivity, value);
  if (!activity) recordingSpeechActivityUnavailable(track, namedError('SchemaError'));
  return activity;
}

/** Only the kind of the cause is logged: its message may quote what was said. */
export function recordingSpeechActivityUnavailable(
  { callId, speaker }: Track,
  cause: unknown,
): void {
  const causeClass = cause instanceof Error ? cause.name : 'UnknownError';
  const event = 'recording_speech_activity_unavailable';
  console.warn(JSON.stringify({ event, callId, speaker, causeClass }));
}

/**
 * A rejection, a throw inside `fetchActivity` or the time limit all end as one log line and
 * `undefined`, so a caller needs no error handling of its own for them.
 */
export async function bestEffortRecordingSpeechActivity(
  track: Track,
  fetchActivity: (signal: AbortSignal) => Promise<unknown>,
): Promise<RecordingSpeechActivity | undefined> {
  const limit = new AbortController();
  let timer: ReturnType<typeof setTimeout> | undefined;
  const timedOut = new Promise<never>((_, reject) => {
    timer = setTimeout(() => {
      const reason = namedError('TimeoutError');
      // Rejecting before aborting settles the race with the timeout itself, whatever error the
      // aborted request then gives.
      reject(reason);
      limit.abort(reason);
    }, timeoutMs);
  });
  try {
    // The race ends the wait even if `fetchActivity` ignores its signal. It also handles a late
    // rejection of the loser, which therefore does not surface as unhandled.
    const value = await Promise.race([timedOut, fetchActivity(limit.signal)]);
    return readRecordingSpeechActivity(value, track);
  } catch (cause) {
    recordingSpeechActivityUnavailable(track, cause);
    return undefined;
  } finally {
    // Without this the timer would outlive a quick answer and abort the signal of a request that
    // is already done.
    clearTimeout(timer);
  }
}

function namedError(name: string, message = ''): Error {
  return Object.assign(new Error(message), { name });
}
