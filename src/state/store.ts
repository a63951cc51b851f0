export type Update<Value> = Value | ((current: Value) => Value);

export type ReadableStore<Value> = {
  get(): Value;
  /** Gives the function that removes the listener. */
  subscribe(listener: () => void): () => void;
};

export type Store<Value> = ReadableStore<Value> & {
  /** A function is taken for an updater, so a store holds one only when an updater returns it. */
  set(update: Update<Value>): void;
};

/** One value, and listeners that are told at once when another takes its place. */
export function createStore<Value>(initial: Value): Store<Value> {
  let current = initial;
  const listeners = new Set<() => void>();
  return {
    get: () => current,
    set: (update) => {
      const next = isUpdater(update) ? update(current) : update;
      if (Object.is(next, current)) return;
      current = next;
      const told = [...listeners];
      for (const listener of told) listener();
    },
    subscribe: (listener) => {
      listeners.add(listener);
      return () => void listeners.delete(listener);
    },
  };
}

export function isUpdater<Value>(update: Update<Value>): update is (current: Value) => Value {
  return typeof update === 'function';
}
