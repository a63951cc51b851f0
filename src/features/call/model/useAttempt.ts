import { createContext, useCallback, useContext, useState } from 'react';
import { failureMessage } from '@/domain';
import { haptic } from '../haptic';
import type { CallView } from './callView';

/** Whether the call shows what was asked for: of a request that failed, only the answer may be lost. */
type Happened = (view: CallView) => boolean;

/** Runs an action with its haptic, and tells whether it worked. It never rejects. */
export type Attempt = (
  action: () => Promise<unknown>,
  feel: () => void,
  fallback: string,
  happened?: Happened,
) => Promise<boolean>;

/** Hears each failure too, which may come when what would show it has been left. */
export const AttemptFailureContext = createContext((_sentence: string) => {});

/** Keeps the sentence of the last failure until the next attempt, or until the call disproves it. */
export function useAttempt(view?: CallView) {
  const [failed, setFailed] = useState<{ sentence: string; happened?: Happened }>();
  const onFailure = useContext(AttemptFailureContext);
  const fail = useCallback(
    (failure: unknown, fallback: string, happened?: Happened) => {
      const sentence = failureMessage(failure, fallback);
      haptic.failed();
      setFailed({ sentence, happened });
      onFailure(sentence);
    },
    [onFailure],
  );
  const clearError = useCallback(() => setFailed(undefined), []);
  const attempt = useCallback<Attempt>(
    async (action, feel, fallback, happened) => {
      clearError();
      feel();
      try {
        await action();
        return true;
      } catch (failure) {
        fail(failure, fallback, happened);
        return false;
      }
    },
    [clearError, fail],
  );
  if (view && failed?.happened?.(view)) clearError();
  return { error: failed?.sentence, attempt, fail, clearError };
}
