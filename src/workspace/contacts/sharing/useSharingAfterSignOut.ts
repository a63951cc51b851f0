import { useEffect, useEffectEvent } from 'react';
import { createStore, useStore } from '@/state';
import { syncScreeningNumbers } from '../screening/screeningUploads';
import { withdrawWithoutAccess } from './sharingChoice';
import type { SharingContext } from './sharingContext';

/**
 * Whose list is to go out again. While the service is asked to sign out, the account isn't shown:
 * no component lasts that long.
 */
const due = createStore<{ accountId: string } | undefined>(undefined);

/** Whoever comes back after the account has left is asked anew. */
export function forgetSharingAfterSignOut(accountId: string): void {
  due.set((now) => (now?.accountId === accountId ? undefined : now));
}

/**
 * A sign-out first withdraws what this device shares. Should it then fail, the owner still shares:
 * the list goes out again, as soon as there is a connection.
 */
export function useSharingAfterSignOut(
  context: SharingContext,
  { shared, canShare }: { shared: boolean; canShare: boolean },
) {
  const { accountId, committed } = context;
  const wanted = useStore(due);
  const own = wanted?.accountId === accountId ? wanted : undefined;
  const shareAgain = useEffectEvent(async () => {
    if (!(await withdrawWithoutAccess(context))) await syncScreeningNumbers(context, true);
  });
  useEffect(() => {
    if (!own || !canShare || !committed) return;
    const settle = () => due.set((now) => (now === own ? undefined : now));
    // A failure is told as that of an update, which the owner can repeat.
    shareAgain().then(settle, () => {});
  }, [canShare, committed, own]);

  return async (signOut: () => Promise<void>): Promise<void> => {
    try {
      await signOut();
    } catch (failure) {
      if (shared || own) due.set({ accountId });
      throw failure;
    }
  };
}
