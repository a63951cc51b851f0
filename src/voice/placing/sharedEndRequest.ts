import type { ServerStep } from '../ending/hangUpAndEnd';
import { settle } from '../settlement';

export type SharedEndRequest = {
  /** Starts the request, or gives the outcome of the one there is and sends nothing. */
  join: ServerStep;
  /**
   * Lets the next `join` send anew, if the request has failed. Ending twice does no harm, and a call
   * whose end is never asked for again would stay on the screen, in the way of every other.
   */
  allowRestart(): void;
};

/** One end request for everyone who ends a call: the owner, the dial and a leg that was lost. */
export function createSharedEndRequest(send: ServerStep): SharedEndRequest {
  let request: ReturnType<typeof startRequest> | undefined;
  return {
    join: (onSent) => (request ??= startRequest(send)).join(onSent),
    allowRestart() {
      if (request?.hasFailed()) request = undefined;
    },
  };
}

function startRequest(send: ServerStep) {
  const waiting: (() => void)[] = [];
  let sent = false;
  let failed = false;

  function markSent() {
    sent = true;
    for (const onSent of waiting.splice(0)) onSent();
  }

  const outcome = settle(() => send(markSent)).then((result) => {
    if (result.status === 'fulfilled') return;
    failed = true;
    throw result.reason;
  });

  return {
    hasFailed: () => failed,
    join(onSent: () => void) {
      if (sent) onSent();
      else waiting.push(onSent);
      return outcome;
    },
  };
}
