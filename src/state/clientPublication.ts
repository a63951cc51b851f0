import { createStore } from './store';

export type ClientPublication<Value> = {
  getSnapshot(): Value;
  /** What a page shows before it has run: always the first value. */
  getServerSnapshot(): Value;
  subscribe(onChange: () => void): () => void;
  publish(value: Value): void;
};

/** A store in the shape that `useSyncExternalStore` asks for. */
export function createClientPublication<Value>(initial: Value): ClientPublication<Value> {
  const store = createStore(initial);
  return {
    getSnapshot: store.get,
    getServerSnapshot: () => initial,
    subscribe: store.subscribe,
    publish: (value) => store.set(() => value),
  };
}
