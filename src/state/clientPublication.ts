export type ClientPublication<Value> = {
  getSnapshot(): Value;
  /** What a page shows before it has run: always the first value. */
  getServerSnapshot(): Value;
  subscribe(onChange: () => void): () => void;
  publish(value: Value): void;
};

/** A value that tells its readers when another one takes its place; made for `useSyncExternalStore`. */
export function createClientPublication<Value>(initial: Value): ClientPublication<Value> {
  let current = initial;
  const subscribers = new Set<() => void>();
  return {
    getSnapshot: () => current,
    getServerSnapshot: () => initial,
    subscribe: (onChange) => {
      subscribers.add(onChange);
      return () => void subscribers.delete(onChange);
    },
    publish: (value) => {
      if (Object.is(value, current)) return;
      current = value;
      const told = [...subscribers];
      for (const onChange of told) onChange();
    },
  };
}
