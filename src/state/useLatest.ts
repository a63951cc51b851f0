import { useLayoutEffect, useRef } from 'react';

/** Holds the value of the last drawing, for work that goes on after a wait. Not to be read while drawing. */
export function useLatest<Value>(value: Value): { readonly current: Value } {
  const latest = useRef(value);
  useLayoutEffect(() => {
    latest.current = value;
  });
  return latest;
}
