import { z } from 'zod';
import { RequestTimeout } from './requestDeadline';
import { connectionLost, failureStatus, type ResponseFailure } from './responseFailure';

/**
 * Whether a command may have taken effect although it failed. A time-out, a fault of the service or
 * an answer that can't be read is no refusal, unless the service says that it started nothing.
 */
export function answerLost(failure: unknown): boolean {
  const { unsent } = Object(failure) as Partial<ResponseFailure>;
  const status = failureStatus(failure);
  if (unsent === true) return false;
  if (status !== undefined) return status === 408 || status >= 500;
  return (
    connectionLost(failure) || failure instanceof RequestTimeout || failure instanceof z.ZodError
  );
}

/**
 * For a command with a request id. When its answer was lost it may have been carried out, and told
 * as failed it would be given again in other words. The same request only asks how it went. `lost`
 * hears of it before that.
 */
export function askedAgainWhenLost<Answer>(
  send: () => Promise<Answer>,
  lost = () => {},
): Promise<Answer> {
  return send().catch((error: unknown) => {
    if (!connectionLost(error)) throw error;
    lost();
    return send().catch((again: unknown) => {
      // Turned away unread, the repeat says nothing of the first.
      throw failureStatus(again) === 429 ? error : again;
    });
  });
}
