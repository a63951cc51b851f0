import { useOneAtATime, useStillShown } from '@/state';
import { useWorkspaceActions } from '@/workspace';
import { ACCOUNT_STILL_LOADING } from './portFailures';

type Reports = {
  setError(error: string | null): void;
  recordFailure(failure: unknown, changing: boolean): void;
};

/**
 * Runs one action of a flow at a time. Of what arrives once the flow is gone, only a change that
 * failed is told, and nothing once its account is.
 */
export function usePortRun({ setError, recordFailure }: Reports) {
  const { captureNumberDiscoveryActivation } = useWorkspaceActions();
  const { busy, run: alone } = useOneAtATime();
  const stillShown = useStillShown();

  /** `changing`: it changes the transfer at the carrier's, so it is never simply tried again. */
  function run<Result>(
    work: (stillCurrent: () => boolean) => Promise<Result>,
    onSuccess?: (result: Result) => void,
    changing = false,
  ): Promise<void> {
    return alone(async () => {
      const activation = captureNumberDiscoveryActivation();
      if (!activation) return setError(ACCOUNT_STILL_LOADING);
      const stillCurrent = () => stillShown() && activation.isCurrent();
      setError(null);
      try {
        const result = await work(stillCurrent);
        if (stillCurrent()) onSuccess?.(result);
      } catch (failure) {
        if (stillCurrent() || (changing && activation.isCurrent()))
          recordFailure(failure, changing);
      }
    });
  }

  return { busy, run };
}
