import { connectionLost } from './responseFailure';

export const REQUEST_DEADLINE_MS = 55_000;

export class RequestTimeout extends Error {
  override name = 'TimeoutError';

  constructor() {
    super('Zandle request timed out.');
  }
}

/** Why the caller gave up: the reason it named, or an error that says so. */
export function callerAbort(signal: AbortSignal): unknown {
  if (signal.reason !== undefined) return signal.reason;
  const error = new Error('Zandle request was aborted.');
  error.name = 'AbortError';
  return error;
}

/**
 * Runs a request that must end within a time. The run is told to stop by its signal, and the caller
 * is answered at once, whether or not the run listens. Between two steps the run calls `endIfOver`.
 */
export async function withRequestDeadline<Value>(
  signal: AbortSignal | undefined,
  run: (signal: AbortSignal, endIfOver: () => void) => Promise<Value>,
  ms: number = REQUEST_DEADLINE_MS,
): Promise<Value> {
  if (signal?.aborted) throw callerAbort(signal);

  // The timer stands still while the app is away, where an answer or a failure may come only when the
  // phone wakes, hours later. The phone's clock may have been set back meanwhile.
  const startedAt = Date.now();
  const isOver = () => Math.abs(Date.now() - startedAt) >= ms;
  const controller = new AbortController();
  let stop = (_reason: unknown) => {};
  const stopped = new Promise<never>((_, reject) => {
    stop = (reason) => {
      reject(reason);
      controller.abort(reason);
    };
  });
  const followCaller = () => stop(callerAbort(signal!));
  const giveUp = () => stop(new RequestTimeout());
  const timer = setTimeout(giveUp, ms);
  signal?.addEventListener('abort', followCaller);
  try {
    const running = run(controller.signal, () => isOver() && giveUp());
    return await Promise.race([stopped, running]);
  } catch (failure) {
    throw isOver() && connectionLost(failure) ? new RequestTimeout() : failure;
  } finally {
    clearTimeout(timer);
    signal?.removeEventListener('abort', followCaller);
  }
}
