import { useCallback, useState } from 'react';
import { failureMessage } from '@/domain';
import { haptic } from '../haptic';

/** Runs an action with its haptic, and tells whether it worked. It never rejects. */
export type Attempt = (
  action: () => Promise<unknown>,
  feel: () => void,
  fallback: string,
) => Promise<boolean>;

/** Keeps the sentence of the last failure until the next attempt. */
export function useAttempt() {
  const [error, setError] = useState<string>();
  const fail = useCallback((failure: unknown, fallback: string) => {
    haptic.failed();
    setError(failureMessage(failure, fallback));
  }, []);
  const attempt = useCallback<Attempt>(
    async (action, feel, fallback) => {
      setError(undefined);
      feel();
      try {
        await action();
        return true;
      } catch (failure) {
        fail(failure, fallback);
        return false;
      }
    },
    [fail],
  );
  return { error, attempt, fail, clearError: () => setError(undefined) };
}
