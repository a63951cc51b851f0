import { useCallback } from 'react';
import { useLatest } from './useLatest';

/** One function for a view's whole life that runs the handler of its last drawing. */
export function useLatestHandler<Args extends unknown[], Result>(
  handler: (...args: Args) => Result,
): (...args: Args) => Result {
  const latest = useLatest(handler);
  return useCallback((...args: Args) => latest.current(...args), [latest]);
}
