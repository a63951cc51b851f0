import { createContext, useCallback, useContext, useState } from 'react';
import { failureMessage } from '@/domain';
import { isVizezNativeError } from '@/native';
import { haptic } from '../haptic';

/** Runs an action with its haptic, and tells whether it worked. It never rejects. */
export type Attempt = (
  action: () => Promise<unknown>,
  feel: () => void,
  fallback: string,
) => Promise<boolean>;

/** Hears each failure too, which may come when what would show it has been left. */
export const AttemptFailureContext = createContext((_sentence: string) => {});

/** Keeps the sentence of the last failure until the next attempt. */
export function useAttempt() {
  const [error, setError] = useState<string>();
  const [microphoneDenied, setMicrophoneDenied] = useState(false);
  const onFailure = useContext(AttemptFailureContext);
  const fail = useCallback(
    (failure: unknown, fallback: string) => {
      const sentence = failureMessage(failure, fallback);
      haptic.failed();
      setError(sentence);
      setMicrophoneDenied(isVizezNativeError(failure, 'MICROPHONE_DENIED'));
      onFailure(sentence);
    },
    [onFailure],
  );
  const clearError = useCallback(() => setError(undefined), []);
  const attempt = useCallback<Attempt>(
    async (action, feel, fallback) => {
      clearError();
      feel();
      try {
        await action();
        return true;
      } catch (failure) {
        fail(failure, fallback);
        return false;
      }
    },
    [clearError, fail],
  );
  return { error, microphoneDenied, attempt, fail, clearError };
}
