const refillMs = 10_000;
const forgetMs = 100_000;
const mostKinds = 64;

type Kind = { take: (now: number) => boolean; seenAt: number };

/**
 * Reports the errors that a page throws, for hosts that tell of them by events, and holds back when
 * one or many of them repeat. The function that comes back ends it.
 */
export function watchStartupErrors(
  report: (error: unknown) => void,
  page: EventTarget = globalThis as unknown as EventTarget,
): () => void {
  const takeAny = allowance(20);
  const takeNew = allowance(5);
  const kinds = new Map<string, Kind>();

  const note = (error: unknown) => {
    const now = Date.now();
    for (const [key, { seenAt }] of kinds) if (now - seenAt > forgetMs) kinds.delete(key);
    const key = kindOf(error);
    let kind = kinds.get(key);
    if (!kind) {
      if (kinds.size >= mostKinds || !takeNew(now)) return;
      kind = { take: allowance(10), seenAt: now };
      kinds.set(key, kind);
    }
    kind.seenAt = now;
    if (kind.take(now) && takeAny(now)) report(error);
  };
  const onError = (event: Event) => note((event as ErrorEvent).error);
  const onRejection = (event: Event) => note((event as PromiseRejectionEvent).reason);

  page.addEventListener('error', onError);
  page.addEventListener('unhandledrejection', onRejection);
  return () => {
    page.removeEventListener('error', onError);
    page.removeEventListener('unhandledrejection', onRejection);
  };
}

/** Says yes so many times, and is full again every ten seconds. */
function allowance(most: number): (now: number) => boolean {
  let left = most;
  let filledAt = -Infinity;
  return (now) => {
    if (now - filledAt >= refillMs) {
      left = most;
      filledAt = now;
    }
    if (left === 0) return false;
    left -= 1;
    return true;
  };
}

/** Errors of one name that arose in one place are of one kind. */
function kindOf(error: unknown): string {
  const { name, stack } = Object(error) as { name?: unknown; stack?: unknown };
  const frame = String(stack ?? '').match(/^\s*at .*$|^.*@.*$/m);
  return `${String(name)} ${frame?.[0] ?? ''}`;
}
