export type Watched<Value> = {
  get(): Value;
  set(value: Value): void;
  subscribe(listener: (value: Value) => void): () => void;
};

/** A value whose changes can be heard. */
export function watched<Value>(initial: Value): Watched<Value> {
  let current = initial;
  const listeners = new Set<(value: Value) => void>();
  return {
    get: () => current,
    set(value) {
      if (value === current) return;
      current = value;
      // A listener may add another, which has no need of a change that came before it.
      for (const listener of Array.from(listeners)) if (listeners.has(listener)) listener(value);
    },
    subscribe(listener) {
      const own = (value: Value) => listener(value);
      listeners.add(own);
      return () => void listeners.delete(own);
    },
  };
}
