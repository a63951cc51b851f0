import { useLayoutEffect, useState } from 'react';
import { createStore, type ReadableStore } from '@/state';

/** A store that follows a value: after the drawing that made it, and before that is painted. */
export function usePublished<Value extends object>(value: Value): ReadableStore<Value> {
  const [store] = useState(() => createStore(value));
  useLayoutEffect(() => store.set(value), [store, value]);
  return store;
}
