import { useCallback, useEffect, useSyncExternalStore } from 'react';
import { useAuthenticatedAccount } from '@/api';
import type { ActiveProgress, OnboardingProgress } from './progressRecord';
import { loadProgress, progressOf, saveProgress, subscribeProgress } from './progressStore';

export function useOnboardingProgress() {
  const { id } = useAuthenticatedAccount().account;
  useEffect(() => loadProgress(id), [id]);
  return {
    progress: useSyncExternalStore(subscribeProgress, () => progressOf(id)),
    update: useCallback((progress: OnboardingProgress) => saveProgress(id, progress), [id]),
    /**
     * Changes a setup that is under way. It starts from the record as it is now, not as it was
     * drawn, so it neither undoes a save made just before nor reopens a setup that has just ended.
     */
    revise: useCallback(
      (change: (current: ActiveProgress) => ActiveProgress) => {
        const current = progressOf(id);
        if (current?.status === 'active') saveProgress(id, change(current));
      },
      [id],
    ),
  };
}
