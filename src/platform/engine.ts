// What the phone's script engine lacks and the app relies on, put in place once, before anything else
// runs. Patterns with Unicode classes are checked when the bundle is compiled.

export function abortedAfter(milliseconds: number): AbortSignal {
  const controller = new AbortController();
  setTimeout(() => {
    const reason = new Error('The operation timed out.');
    reason.name = 'TimeoutError';
    controller.abort(reason);
  }, milliseconds);
  return controller.signal;
}

function abortedWithAny(signals: Iterable<AbortSignal>): AbortSignal {
  const controller = new AbortController();
  const given = [...signals];
  const follow = (event: { target: unknown }) => end(event.target as AbortSignal);
  const end = (signal: AbortSignal) => {
    controller.abort(signal.reason);
    for (const other of given) other.removeEventListener('abort', follow as EventListener);
  };
  const aborted = given.find((signal) => signal.aborted);
  if (aborted) controller.abort(aborted.reason);
  else for (const signal of given) signal.addEventListener('abort', follow as EventListener);
  return controller.signal;
}

/** Lets a signal say why it was aborted, where the engine forgets. */
function keepAbortReasons(): void {
  const probe = new AbortController();
  probe.abort('known');
  if (probe.signal.reason === 'known') return;
  const { abort } = AbortController.prototype;
  AbortController.prototype.abort = function abortWithReason(reason?: unknown) {
    if (!this.signal.aborted) Object.defineProperty(this.signal, 'reason', { value: reason });
    abort.call(this);
  };
}

function toSorted<Item>(this: Item[], compare?: (a: Item, b: Item) => number): Item[] {
  return [...this].sort(compare);
}

if (!Array.prototype.toSorted) {
  // Not enumerable, like the engine's own methods.
  const method = { value: toSorted, writable: true, configurable: true };
  Reflect.defineProperty(Array.prototype, 'toSorted', method);
}
keepAbortReasons();
AbortSignal.timeout ??= abortedAfter;
AbortSignal.any ??= abortedWithAny;
