import { useState } from 'react';
import { plainError } from '@/domain';
import { useOneAtATime } from '@/state';

/** Sends the owner's answer. Only a failure is shown: a success takes the question away. */
export function useAnswer(fallback: string) {
  const { busy, run } = useOneAtATime();
  const [error, setError] = useState<string>();
  const answer = (send: () => Promise<unknown>) =>
    void run(async () => {
      setError(undefined);
      await send().catch((failure: unknown) => setError(plainError(failure, fallback)));
    });
  return { busy, error, answer };
}
