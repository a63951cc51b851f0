/** One check of the session may take this long. */
export const SESSION_CHECK_TIMEOUT_MS = 5000;

export class SessionCheckTimeout extends Error {
  override name = 'TimeoutError';

  constructor() {
    super('The account check timed out.');
  }
}

type RequestContext = { url: string | URL; signal?: AbortSignal | null };

const timers = new WeakMap<AbortSignal, ReturnType<typeof setTimeout>>();

/** Puts a time limit on a session check; every other request passes as it is. */
export function boundSessionCheck<Request extends RequestContext>(
  request: Request,
  ms: number = SESSION_CHECK_TIMEOUT_MS,
): Request {
  const { pathname } = new URL(request.url, 'http://127.0.0.1');
  if (!pathname.endsWith('/get-session')) return request;

  const controller = new AbortController();
  const { signal } = request;
  const followCaller = () => controller.abort(signal?.reason);
  timers.set(
    controller.signal,
    setTimeout(() => controller.abort(new SessionCheckTimeout()), ms),
  );
  controller.signal.addEventListener('abort', () => endSessionCheck(request), { once: true });
  request.signal = controller.signal;
  if (signal?.aborted) followCaller();
  else signal?.addEventListener('abort', followCaller, { once: true });
  return request;
}

/** Lifts the limit off a check that has its answer. */
export function endSessionCheck({ signal }: RequestContext): void {
  if (signal) clearTimeout(timers.get(signal));
}
