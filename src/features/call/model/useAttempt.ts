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

/** Keeps why the last attempt failed until the next. */
export function useAttempt() {
  const [failed, setFailed] = useState<{ error: string; microphoneDenied: boolean }>();
  const onFailure = useContext(AttemptFailureContext);
  const fail = useCallback(
    (failure: unknown, fallback: string) => {
      const sentence = failureMessage(failure, fallback);
      haptic.failed();
      const microphoneDenied = isVizezNativeError(failure, 'MICROPHONE_DENIED');
      setFailed({ error: sentence, microphoneDenied });
      onFailure(sentence);
    },
    [onFailure],
  );
  const clearError = useCallback(() => setFailed(undefined), []);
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
  return { ...failed, attempt, fail, clearError };
}
