import { useMemo, useState, useSyncExternalStore } from 'react';
import type { ReadableStore } from './store';

export type Equality<Slice> = (previous: Slice, next: Slice) => boolean;

/** A slice of a store's value. The view is drawn again only when `equal` calls the slice changed. */
export function useStore<Value>(store: ReadableStore<Value>): Value;
export function useStore<Value, Slice = Value>(
  store: ReadableStore<Value>,
  selector?: (value: Value) => Slice,
  equal?: Equality<Slice>,
): Slice;
export function useStore<Value>(
  store: ReadableStore<Value>,
  selector: (value: Value) => unknown = itself,
  equal: Equality<unknown> = Object.is,
): unknown {
  // It outlives the selection, so a selector written inside the view keeps an equal slice too.
  const [last] = useState<LastSlice>(() => ({ ready: false }));
  const select = useMemo(
    () => createSelection(store, selector, equal, last),
    [store, selector, equal, last],
  );
  return useSyncExternalStore(store.subscribe, select, select);
}

type LastSlice = { ready: boolean; slice?: unknown };

function createSelection<Value>(
  store: ReadableStore<Value>,
  selector: (value: Value) => unknown,
  equal: Equality<unknown>,
  last: LastSlice,
): () => unknown {
  let seen: { value: Value; slice: unknown } | undefined;
  return () => {
    const value = store.get();
    if (seen && Object.is(seen.value, value)) return seen.slice;
    const selected = selector(value);
    const before = seen ?? (last.ready ? last : undefined);
    const slice = before && equal(before.slice, selected) ? before.slice : selected;
    seen = { value, slice };
    last.ready = true;
    last.slice = slice;
    return slice;
  };
}

function itself<Value>(value: Value): Value {
  return value;
}
