import { connectionLost } from './responseFailure';

/**
 * For a command with a request id. When its answer was lost it may have been carried out, and told
 * as failed it would be given again in other words. The same request only asks how it went.
 */
export function askedAgainWhenLost<Answer>(send: () => Promise<Answer>): Promise<Answer> {
  return send().catch((error: unknown) => {
    if (connectionLost(error)) return send();
    throw error;
  });
}
